// The party editor's grid: its cells, the figures on them, and all that a finger does there.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "features/common/char_partyedit_wdgt.h"
#include "features/party/party_edit/grid/skill_preview.h"
#include "platform/input/input_listener.h"

class CharTargetWdgt;
class Panel;
class PartyDraft;
class UiTile;

// It shows a draft and edits it. Figures and cells are always painted anew from the draft and from what is held, so
// nothing has to be undone. During a drag its own node is the touch's dragged one.
class PartyEditGrid : public AssistantWidget, public InputListener {
public:
    COMPONENT(PartyEditGrid, AssistantWidget);

    // Drags move characters, or their places in the attack order.
    enum class Mode { CHANGE_CHAR, ATTACK_ORDER };

    // Lays the cells on the map's tiles, and shows both parties.
    void Open(std::shared_ptr<PartyDraft> draft);
    void Close();
    // Hands the figures to the map, where they stay in sight behind the battle's until it is closed.
    void MoveFiguresOntoMap();
    void SetMode(Mode mode);
    // Lets the own cells blink for a moment.
    Routine ShowFreeCells();

    // Makes figures and cells follow the draft.
    void Refresh();
    // Puts all figures, or the player's, into a state.
    void PlayAll(CharPartyeditWdgt::State state);
    void PlayMembers(CharPartyeditWdgt::State state);
    // Marks a character's figure, if it has one; none takes the mark away.
    void Select(CharRef character);
    Ref<CharPartyeditWdgt> FigureOf(const CharRef& character) const;
    Ref<CharPartyeditWdgt> GetCharWidget(NPoint point) const;

    // A finger goes down on a figure, which shows whom it would hit, and is lifted.
    void Press(const CharRef& character);
    void Release();
    // Takes over the touch in hand, which pulls a character out of the list.
    void DragFromList(const CharRef& character, Node& row);

    HandlerList<const CharRef&> on_pressed;
    HandlerList<> on_changed;
    // What was pulled out of the list stands on the grid, or is back in its row.
    HandlerList<> on_list_drag_ended;

private:
    struct Figure {
        Ref<CharPartyeditWdgt> widget;
        // None while it is free.
        CharRef character;
        NPoint point = {};
    };

    struct Drag {
        CharRef character;
        // None when it began on the grid.
        Ref<Node> row;
        std::optional<NPoint> over = {};
    };

    void Init() override;
    void ListenTo(size_t figure);
    void HangFiguresUnder(Node& parent);
    void LayCellsOnMap();
    Vec3 PlaceOf(NPoint point) const;
    TokenLook LookOf(const CharRef& character) const;
    void ShowFigure(const CharRef& character);
    void PaintCells();

    void ShowPreview(const CharRef& character, NPoint from, CharPartyeditWdgt& caster);
    void EndPreview();
    void DimBystanders();

    void OnFigureClick(const CharRef& character);
    bool CanDrag(const CharRef& character) const;
    void DragFromGrid(const CharRef& character);
    void BeginDrag(Drag drag, Vec3 place);
    void OnDrag(Vec2) override;
    void OnDragOverCell(NPoint point);
    void OnDragOutOfCell();
    void OnDragEnd() override;
    void EndDrag(bool drops);
    std::optional<NPoint> CellUnderFinger() const;
    bool Drop(const CharRef& character, std::optional<NPoint> point);
    Routine FlyBack(Ref<Node> row);

    // By X x 3 + Y.
    std::vector<Ref<UiTile>> NODE(m_tiles, "grp_*");
    std::vector<Ref<CharPartyeditWdgt>> NODE(m_widgets, "dummy_figure_*");
    Ref<CharPartyeditWdgt> NODE(m_ghost, "dummy_dragged");
    // The main one, and the second.
    std::vector<Ref<CharTargetWdgt>> NODE(m_bands, "dummy_target_*");
    Ref<Panel> NODE(m_figure_layer, "pnl_char_partyeditwidget");
    Ref<Node> NODE(m_shade, "spr_modal");

    std::shared_ptr<PartyDraft> m_draft;
    std::vector<Figure> m_figures;
    Mode m_mode = Mode::CHANGE_CHAR;
    CharRef m_selected;
    CharRef m_pressed;
    std::optional<Drag> m_drag;
    std::vector<SkillPreview> m_preview;
    bool m_shows_free_cells = false;
};
