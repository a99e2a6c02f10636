/*
 * Spawns figures from the pool, opens a view on each and lists it, so that battle code can find it
 * by instance id and put it away later. Battle figures get a shadow and perhaps an imposter;
 * figures for screens get neither. Each way of making one sets the scale first and then opens the
 * view, because opening remembers the scale. Closing runs the other way: views are closed and
 * handed back first, and the imposters whose names they noted are unloaded after that.
 */
#include "battle/view/figure/m_char_mgr.h"

#include "battle/view/figure/imposter.h"
#include "battle/view/figure/m_char.h"
#include "core/assets/pool_mgr.h"
#include "core/game_layers.h"
#include "data/local_game_data.h"
#include "state/global_app.h"

REGISTER_COMPONENT(MCharMgr);

using Kiln::PoolMgr;

namespace {

constexpr std::string_view SHADOW = "etc_char_shadow";

Ref<Node> Spawn(std::string_view name, Vec3 position, Rotation rotation, Node* parent, float size) {
    const Ref<Node> node = PoolMgr::inst()->Spawn(name, {position, rotation, parent});
    // The scale is set at each spawn, as a pooled figure may come back mirrored by a turn to WEST.
    if (node) node->SetLocalScale(Vec3::All(size));
    return node;
}

// Gives none for a figure without template data or without a sprite, and the view then shows as a
// figure throughout.
AssetRef<SoImposterData> LoadImposter(const Node& figure) {
    const Ref<CharPrfData> data = figure.Get<CharPrfData>();
    if (!data || !data->m_sprite_anim) return nullptr;
    // It turns again once it has been given the map's camera.
    if (const auto billboard = data->m_sprite_anim->GetNode().Get<CameraFacingBillboard>())
        billboard->SetEnabled(false);
    // The asset is found by the figure's name: a node named cha_a asks for imp_cha_a.
    const std::string name = "imp_" + figure.Name();
    return PoolMgr::inst()->SpawnAsset(name).As<SoImposterData>();
}

Ref<MChar> OpenForScreen(Node& figure, bool b_layer_is_ui) {
    const Ref<MChar> view = figure.GetOrAdd<MChar>();
    // NO_BATTLE is negative, which makes the view choose the machine for the interface.
    view->Open(MChar::NO_BATTLE, nullptr, nullptr);
    figure.SetLayerOfSubtree(b_layer_is_ui ? GameLayers::CHAR_UI : GameLayers::CHAR);
    return view;
}

void PutAway(MChar& view) {
    // A view without a template, such as one from CreateEmptyCharacter, has nothing worth pooling
    // and is destroyed.
    if (!view.prfData) return view.GetNode().Destroy();
    view.Close();
    PoolMgr::inst()->Despawn(&view.GetNode());
}

}  // namespace

Ref<MChar> MCharMgr::CreateCharacter(int n_bchar_inst_id, std::string_view char_prf_name, Vec3 position,
                                     Rotation rotation, float char_size) {
    // A negative size counts as the usual one too.
    const float size = char_size > 0 ? char_size : m_f_char_scale_amount;
    const Ref<Node> figure = Spawn(char_prf_name, position, rotation, nullptr, size);
    if (!figure) return nullptr;
    // The shadow is a child with a scale of 1, so it grows and shrinks with the figure.
    const Ref<Node> shadow = Spawn(SHADOW, {}, {}, figure, 1);
    // A figure from the pool may still carry its view from an earlier use, which is then opened
    // again.
    const Ref<MChar> view = figure->GetOrAdd<MChar>();
    view->Open(n_bchar_inst_id, shadow, m_b_use_full3d_char ? nullptr : LoadImposter(*figure));
    figure->SetLayerOfSubtree(GameLayers::CHAR);
    return m_l_active_chars.emplace_back(view);
}

Ref<MChar> MCharMgr::CreateEmptyCharacter(int n_bchar_inst_id) {
    const Ref<MChar> view = Node::Create("cha_empty", &PoolMgr::inst()->GetNode())->Add<MChar>();
    // Open is skipped, so the id is set by hand and prfData stays null. Methods of the view test
    // for that null.
    view->m_n_bchar_inst_id = n_bchar_inst_id;
    return m_l_active_chars.emplace_back(view);
}

Ref<MChar> MCharMgr::CreateCharacterForNotBattle(std::string_view char_prf_name, Vec3 position, Rotation rotation,
                                                 Node* parent, bool b_layer_is_ui) {
    const Ref<Node> figure = Spawn(char_prf_name, position, rotation, parent, 1);
    return figure ? m_l_active_chars.emplace_back(OpenForScreen(*figure, b_layer_is_ui)) : nullptr;
}

void MCharMgr::CreateCharacterForNotBattleAsync(std::string char_prf_name, Vec3 position, Rotation rotation, Vec3 scale,
                                                Node* parent, bool b_layer_is_ui, OnCreated on_after_create) {
    // The name, the placement and the callback are copied into the closure, since the spawn may
    // finish after this call has returned.
    PoolMgr::inst()->SpawnAsync(char_prf_name, {position, rotation, parent}).Then([=](Ref<Node> figure) {
        // The callback hears of a failure as well, through a null view.
        if (!figure) return on_after_create(nullptr);
        figure->SetLocalScale(scale);
        const Ref<MChar> view = OpenForScreen(*figure, b_layer_is_ui);
        view->m_char_name = char_prf_name;
        on_after_create(view);
    });
}

Ref<MChar> MCharMgr::GetMCharacter(int bCharId) const {
    for (const Ref<MChar> view : m_l_active_chars) {
        // Entries whose view is gone are skipped. Views for screens share the id NO_BATTLE, so
        // asking for that gives just the first of them.
        if (view && view->m_n_bchar_inst_id == bCharId) return view;
    }
    return nullptr;
}

void MCharMgr::DestroyCharacter(MChar* mChar) {
    if (!mChar) return;
    // A view that was made later isn't in the list. Nothing is erased then, and it is put away all
    // the same.
    std::erase(m_l_active_chars, Ref(mChar));
    PutAway(*mChar);
}

void MCharMgr::Close() {
    // The list is emptied before the loop, so nobody can find a view through it that is being put
    // away.
    for (const Ref<MChar> view : std::exchange(m_l_active_chars, {})) {
        if (view) PutAway(*view);
    }
    // This has to follow the loop, in which closing views still add names.
    for (const std::string& name : std::exchange(m_l_used_imposter_data_names, {})) PoolMgr::inst()->UnLoadAsset(name);
}

void MCharMgr::HideAll() const {
    for (const Ref<MChar> view : m_l_active_chars) {
        if (view) view->GetNode().SetActive(false);
    }
}

void MCharMgr::PlayAnimationAll(ANIM_TYPE anim_type) const {
    for (const Ref<MChar> view : FiguresInSight()) view->AnimatePlay(anim_type);
}

void MCharMgr::ToggleImposter(bool b_on) {
    for (const Ref<MChar> view : FiguresInSight()) {
        view->useFull3D = !b_on;
        // Only views that show their imposter now are restarted, with idle, to make them choose
        // anew. The others go on with their motion and choose at their next play.
        if (view->playImposterAnim) view->AnimatePlay(ANIM_TYPE::idle);
    }
    m_b_use_full3d_char = !b_on;
}

void MCharMgr::OnWake() {
    // The handler stays registered, so each loading of the tables sets both sizes again.
    GlobalApp::inst()->on_tables_loaded.Add(this, [this](const GameData::LocalGameData& tables) {
        m_f_char_scale_amount = tables.ConstData().char_size;
        m_f_boss_scale_amount = tables.ConstData().boss_size;
    });
}

std::vector<Ref<MChar>> MCharMgr::FiguresInSight() const {
    // It works on a copy, so callers can play motions without walking the manager's own list.
    std::vector<Ref<MChar>> figures = m_l_active_chars;
    std::erase_if(figures, [](Ref<MChar> view) {
        // A negative id marks a view for a screen, and an inactive node one that has dissolved or
        // been hidden.
        return !view || view->m_n_bchar_inst_id < 0 || !view->prfData || !view->GetNode().IsActive();
    });
    return figures;
}
