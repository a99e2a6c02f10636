/*
 * Shows both parties of a draft as figures on tiles that are laid over the map's cells, and
 * previews a skill while its figure is pressed. Init ties widgets to figures once; Open then takes
 * a draft, and Refresh matches the figures to it whenever it has changed. A press runs through
 * ShowPreview, which lights targets and dims the rest, and Release undoes that. PaintCells derives
 * each tile's state afresh from the draft, the drag, the pressed and selected characters and the
 * preview, so a change to one of these needs a repaint.
 */
#include "features/party/party_edit/grid/party_edit_grid.h"

#include "battle/view/battle_mode.h"
#include "battle/view/map/char_target_wdgt.h"
#include "battle/view/map/field_layout.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/map/seen_over_map.h"
#include "data/local_game_data.h"
#include "features/party/party_edit/grid/ui_tile.h"
#include "features/party/party_edit/party_draft.h"
#include "platform/widgets/panel.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PartyEditGrid);

namespace {

using State = CharPartyeditWdgt::State;

constexpr float FREE_CELLS_SECONDS = 0.6f;

}  // namespace

void PartyEditGrid::Init() {
    for (int index = 0; index < std::ssize(m_tiles); ++index) {
        // A tile's place in the list is its FieldLayout index, which PlaceOf relies on in the
        // other direction.
        m_tiles[index]->on_drag_over.Add(this, [=, this] { OnDragOverCell(FieldLayout::PointOf(index)); });
        m_tiles[index]->on_drag_out.Add(this, &PartyEditGrid::OnDragOutOfCell);
    }
    for (const Ref<CharPartyeditWdgt> widget : m_widgets) {
        m_figures.push_back({widget, nullptr});
        ListenTo(m_figures.size() - 1);
    }
    m_bands[1]->SettingUseSubMode();
    Close();
}

void PartyEditGrid::ListenTo(size_t figure) {
    CharPartyeditWdgt& widget = *m_figures[figure].widget;
    // The callbacks keep the figure's index and look its character up when they run, since a
    // widget serves different characters over time.
    widget.on_press.Add(this, [=, this] { Press(m_figures[figure].character); });
    widget.on_release.Add(this, &PartyEditGrid::Release);
    widget.on_click.Add(this, [=, this] { OnFigureClick(m_figures[figure].character); });
    widget.on_drag_start.Add(this, [=, this] { DragFromGrid(m_figures[figure].character); });
}

void PartyEditGrid::Open(std::shared_ptr<PartyDraft> draft) {
    Close();
    m_draft = std::move(draft);
    // The cells must lie in place before Refresh, which puts each figure at its tile's position.
    LayCellsOnMap();
    Refresh();
}

// Works without a draft too, as Init calls it before one was opened. The figures come back from
// the map to the grid's own node.
void PartyEditGrid::Close() {
    EndPreview();
    for (Figure& figure : m_figures) {
        figure.widget->Close();
        figure.character = nullptr;
    }
    m_ghost->Close();
    HangFiguresUnder(GetNode());
    m_selected = m_pressed = nullptr;
    m_drag.reset();
    m_shows_free_cells = false;
    m_mode = Mode::CHANGE_CHAR;
    m_draft.reset();
}

void PartyEditGrid::MoveFiguresOntoMap() {
    HangFiguresUnder(*MMapMgr::inst()->m_map_parent);
    m_figure_layer->SetSortingOrder(-1);
}

void PartyEditGrid::HangFiguresUnder(Node& parent) {
    Node& layer = m_figure_layer->GetNode();
    if (layer.Parent() == &parent) return;
    layer.SetParentKeepingLocal(&parent);
    layer.SetLayerOfSubtree(parent.Layer());
}

void PartyEditGrid::LayCellsOnMap() {
    for (int index = 0; index < std::ssize(m_tiles); ++index) {
        // Takes x and y from where the map's tile is seen, but keeps the grid's own depth. The map
        // needs a tile for each cell here, or at() throws.
        const Vec2 seen = SeenOverMap(GridMgr::inst()->m_l_tile.at(index)->GetNode());
        Node& cell = m_tiles[index]->GetNode();
        cell.SetWorldPosition({seen.x, seen.y, GetNode().WorldPosition().z});
    }
}

Vec3 PartyEditGrid::PlaceOf(NPoint point) const {
    return m_tiles.at(FieldLayout::IndexOf(point))->GetNode().WorldPosition();
}

void PartyEditGrid::SetMode(Mode mode) {
    // The drag ends while the old mode still holds; Select then repaints under the new one.
    EndDrag(false);
    m_mode = mode;
    Select(nullptr);
}

Routine PartyEditGrid::ShowFreeCells() {
    const InputHold hold;
    m_shows_free_cells = true;
    PaintCells();
    co_await Wait::Seconds(FREE_CELLS_SECONDS);
    m_shows_free_cells = false;
    PaintCells();
}

void PartyEditGrid::Refresh() {
    // Figures of characters who have left are freed first, so that the newcomers below can take
    // them.
    for (Figure& figure : m_figures) {
        if (!figure.character || m_draft->CellOf(figure.character)) continue;
        figure.widget->Close();
        figure.character = nullptr;
    }
    for (const PartyInfo* party : {&m_draft->mine, &m_draft->enemy}) {
        for (const CharRef& member : party->Members()) {
            if (member->m_n_db_id != 0) ShowFigure(member);
        }
    }
    PaintCells();
}

void PartyEditGrid::ShowFigure(const CharRef& character) {
    // Looks for the character's own figure, or else for the first free one, whose character is
    // null. If A holds the first of three widgets, A gets it again and B gets the second. One must
    // be free for each newcomer, as the result is dereferenced at once.
    Figure& figure = *std::ranges::find(m_figures, FigureOf(character) ? character : nullptr, &Figure::character);
    figure.character = character;
    figure.point = *m_draft->CellOf(character);
    figure.widget->GetNode().SetWorldPosition(PlaceOf(figure.point));
    figure.widget->UpdateView(LookOf(character));
}

TokenLook PartyEditGrid::LookOf(const CharRef& character) const {
    TokenLook look{.char_no = character->m_n_db_id,
                   .skin_id = character->m_n_applied_skin_id,
                   .rarity = character->m_rarity,
                   .class_type = character->m_class_type,
                   .row = m_draft->CellOf(character).value_or(NPoint()).Y,
                   .is_hidden = m_draft->IsHidden(character)};
    if (character->m_b_chapter_stage_boss) look.form = TokenLook::Form::STAGE_BOSS;
    // Set after the stage boss's form, so a raid boss keeps this one even if both hold.
    if (m_draft->IsRaidBoss(character)) look.form = TokenLook::Form::RAID_BOSS;
    if (m_draft->mode.carries_wounds) look.health = character->m_f_crusade_hp_perc;

    if (!m_draft->mode.hides_order || !m_draft->IsEnemy(character)) {
        look.attack_order = m_draft->PartyOf(character).GetAttackOrder(character->m_n_inst_id);
    }
    return look;
}

void PartyEditGrid::PaintCells() {
    using enum UiTile::State;
    // The first match wins. While a pressed character is dragged from cell A to cell B, B is
    // BATCHING, and A falls through to NONE as if it were empty already, unless a preview covers
    // it.
    const auto state_of = [this](NPoint point) {
        if (m_draft->IsBlocked(point)) return NON_BATCHABLE;
        if (m_shows_free_cells && !PartyDraft::IsinEnemyArea(point)) return BATCHABLE;
        if (point == (m_drag ? m_drag->over : m_draft->CellOf(m_pressed))) return BATCHING;
        for (const SkillPreview& share : m_preview) {
            if (std::ranges::count(share.cells, point) > 0) return share.at_own_side ? FOCUS_ALLY : FOCUS_ENEMY;
        }
        const CharRef occupant = m_draft->CharacterAt(point);
        if (occupant && occupant == m_pressed && m_mode == Mode::CHANGE_CHAR) return NONE;
        if (occupant && occupant == m_selected && !m_pressed) return SELECTED;
        const auto* season = m_draft->RaidSeason();
        if (season && std::ranges::count(season->m_l_hit_aoe, point) > 0) return RAID_BOSS;
        return occupant ? BATCHED : NONE;
    };
    for (int index = 0; index < std::ssize(m_tiles); ++index) {
        m_tiles[index]->UpdateState(state_of(FieldLayout::PointOf(index)));
    }
}

void PartyEditGrid::PlayAll(State state) {
    for (const Figure& figure : m_figures) {
        if (figure.character) figure.widget->UpdateState(state);
    }
}

void PartyEditGrid::PlayMembers(State state) {
    for (const CharRef& member : m_draft->mine.Members()) {
        // Passes through NONE, so that a figure which is in the wanted state already is told to
        // enter it anew.
        FigureOf(member)->UpdateState(State::NONE);
        FigureOf(member)->UpdateState(state);
    }
}

void PartyEditGrid::Select(CharRef character) {
    m_selected = std::move(character);
    for (const Figure& figure : m_figures) {
        // Free figures have a null character, which would equal an empty selection; hence the
        // first check. Null deselects whoever was selected.
        if (figure.character && figure.character == m_selected) {
            figure.widget->UpdateState(State::SELECTED);
        } else if (figure.widget->CurrentState() == State::SELECTED) {
            figure.widget->UpdateState(State::NONE);
        }
    }
    if (m_draft) PaintCells();
}

Ref<CharPartyeditWdgt> PartyEditGrid::FigureOf(const CharRef& character) const {
    const auto found = std::ranges::find(m_figures, character, &Figure::character);
    // A null character would match a free figure, so it is refused here.
    return character && found != m_figures.end() ? found->widget : nullptr;
}

// It doesn't ask the draft: opening a battle makes the enemy party anew.
Ref<CharPartyeditWdgt> PartyEditGrid::GetCharWidget(NPoint point) const {
    for (const Figure& figure : m_figures) {
        if (figure.character && figure.point == point) return figure.widget;
    }
    return nullptr;
}

void PartyEditGrid::Press(const CharRef& character) {
    if (!FigureOf(character) || m_draft->IsHidden(character)) return;
    // Set before the preview, because DimBystanders spares the pressed figure.
    m_pressed = character;
    on_pressed.Run(character);
    ShowPreview(character, *m_draft->CellOf(character), *FigureOf(character));
    PaintCells();
}

void PartyEditGrid::Release() {
    m_pressed = nullptr;
    EndPreview();
    // Selects the same character again, since a preview may have replaced its SELECTED state and
    // EndPreview leaves it at NONE. It also repaints the cells.
    Select(m_selected);
}

void PartyEditGrid::ShowPreview(const CharRef& character, NPoint from, CharPartyeditWdgt& caster) {
    EndPreview();
    m_preview = PreviewSkill(*m_draft, character, from);
    // Each share of the skill has the band of the same index, so there may be no more shares than
    // bands.
    for (size_t i = 0; i < m_preview.size(); ++i) {
        const auto& [at_own_side, target, cells] = m_preview[i];
        const bool is_blocked = target.blocked_by != GameData::CharBattleType::NONE;
        CharPartyeditWdgt* hit = target.point == from ? &caster : GetCharWidget(target.point).Get();
        // In a raid, a target cell without a figure stands for the boss, whose figure is found at
        // m_boss_pos alone.
        if (!hit && m_draft->RaidSeason()) hit = GetCharWidget(m_draft->RaidSeason()->m_boss_pos);

        // A caster that targets itself gets a band without a second end, and keeps its state for
        // the step after the loop.
        const bool is_other = hit && hit != &caster;
        m_bands[i]->UpdateView(caster.FrameInWorld(), is_other ? std::optional(hit->FrameInWorld()) : std::nullopt,
                               {at_own_side, is_blocked});
        SetShown(m_bands[i], true);
        const State as_enemy = is_blocked ? State::FOCUS_ENEMY_BLOCKED_TARGET : State::FOCUS_ENEMY_TARGET;
        if (is_other) hit->UpdateState(at_own_side ? State::FOCUS_ALLY_TARGET : as_enemy, target.blocked_by);
    }
    // The first share alone decides the caster's look; with no shares it is FOCUS_MAIN.
    const bool helps = !m_preview.empty() && m_preview.front().at_own_side;
    caster.UpdateState(helps ? State::FOCUS_MAIN_ALLY : State::FOCUS_MAIN);
    DimBystanders();
}

void PartyEditGrid::DimBystanders() {
    SetShown(m_shade, true);
    for (const Figure& figure : m_figures) {
        // Reads the focus states, so it must run after ShowPreview has given them to the caster
        // and its targets.
        figure.widget->SetDimmed(!figure.widget->IsInFocus() && figure.character != m_pressed);
    }
}

void PartyEditGrid::EndPreview() {
    m_preview.clear();
    ShowFirst(m_bands, 0);
    SetShown(m_shade, false);
    m_ghost->UpdateState(State::NONE);
    for (const Figure& figure : m_figures) {
        figure.widget->SetDimmed(false);
        // Only figures in focus are reset, so a selected one that the preview didn't touch stays
        // selected.
        if (figure.widget->IsInFocus()) figure.widget->UpdateState(State::NONE);
    }
}
