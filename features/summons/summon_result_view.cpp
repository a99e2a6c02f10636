/*
 * Fills the large view of one prize or the thumbnails of several, and starts their entrances and
 * rarity effects. ShowPrize and ShowSet both begin with Hide, so the two views don't overlap and a
 * glow still pending from an earlier prize is stopped. After Present, ShowSingle only decides on
 * the tap button; without it, ShowSingle fills the view itself and puts the entrances at their
 * end. Taps end in on_tap, which is called without a check and so must be set before a character
 * can be tapped.
 */
#include "features/summons/summon_result_view.h"

#include "battle/view/figure/u_char_mgr.h"
#include "features/summons/summon_stage.h"
#include "platform/animation/clip_player.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/texture_widget.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ku_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SummonResultSlot);
REGISTER_COMPONENT(SummonResultView);

using namespace GameData;

namespace {

constexpr float RARITY_EFFECT_SCALE = 0.4f;

// The row is dereferenced directly, so the prize must be an artifact whose rcode is in the item
// table.
const JoItemInfoRow& ItemOf(const Prize& artifact) {
    return *Tables().GetItemInfoRow(artifact.rcode);
}

TextKey NameOf(const Prize& prize) {
    if (prize.IsArtifact()) return {LocaleSheet::ITEM_NAME, ItemOf(prize).locale_id};
    return {LocaleSheet::CHAR_ALLY_NAME, prize.char_id};
}

}  // namespace

void SummonResultSlot::UpdateView(const Prize& prize, std::function<void()> on_tap) {
    if (prize.IsArtifact()) {
        // on_tap is dropped for an artifact, as it takes a character's id.
        m_thumb->UpdateViewForItem(ItemInfo(prize.rcode, 0));
    } else {
        m_thumb->UpdateViewForChar({.char_id = prize.char_id, .shows_detail = false});
        m_thumb->EnableClickButton(std::move(on_tap));
    }
    m_rarity->SetSpriteName(GetRaritySpriteName(prize.rarity));
    SetText(m_name, NameOf(prize));
    SetShown(m_new, prize.is_new);
    // A slot is filled again for each result, so both lights go out before the one that fits is
    // lit.
    SetShown(m_sr_light, false);
    SetShown(m_ssr_light, false);
    if (prize.IsRare()) ActiveEffect(prize.rarity == Rarity::SR ? m_sr_light : m_ssr_light);
}

void SummonResultView::Hide() {
    // CoGlow may still be waiting. Left running, it would light the glow of this prize over the
    // next.
    m_co_rarity.Stop();
    SetShown(m_single, false);
    SetShown(m_figure_button, false);
    SetShown(m_info, false);
    SetShown(m_sr_glow, false);
    SetShown(m_ssr_glow, false);
    SetShown(m_set, false);
}

void SummonResultView::Present(const Prize& prize) {
    ShowPrize(prize);
    // The tweens replay after ShowPrize, which has filled the view and made their parent visible.
    for (NodeTween* tween : Entrances()) tween->Replay();
    m_info->Play();
    if (prize.IsRare()) m_co_rarity = Start(*this, CoGlow(prize.rarity));
}

void SummonResultView::ShowSingle(const Prize& prize, bool is_presented) {
    if (!is_presented) {
        ShowPrize(prize);
        for (NodeTween* tween : Entrances()) tween->StopAtEnd();
        m_info->JumpToEnd(m_info->clip->Name());
        if (prize.IsRare()) Glow(prize.rarity);
    }
    // ShowPrize hides this button and Present leaves it hidden, so a character can't be tapped
    // before its result has been reached.
    SetShown(m_figure_button, !prize.IsArtifact());
}

void SummonResultView::ShowSet(const std::vector<Prize>& prizes) {
    Hide();
    // Shown before the slots are filled, because a slot has to be visible for its light to start.
    SetShown(m_set, true);
    m_set_ground->Replay();
    ShowFirst(m_slots, static_cast<int>(prizes.size()));
    // Prizes beyond the last slot are left out. The id is captured by value, since the list may be
    // gone when a slot is tapped.
    for (size_t i = 0; i < std::min(prizes.size(), m_slots.size()); ++i)
        m_slots[i]->UpdateView(prizes[i], [this, id = prizes[i].char_id] { on_tap(id); });
}

void SummonResultView::ShowPrize(const Prize& prize) {
    Hide();
    m_char_id = prize.char_id;
    // Asked for each time, as the viewer has another texture after a release.
    m_figure->SetTexture(UCharMgr::inst()->renderTexture());
    SetText(m_name, NameOf(prize));
    m_rarity->SetSpriteName(GetRaritySpriteName(prize.rarity));
    const JoCharAllyMasterRow* character = Tables().GetCharAllyData(prize.char_id);
    m_class->SetSpriteName(character ? GetClassBlurSpriteName(character->class_type) : "");
    // Only artifacts touch m_description and m_artifact, which are optional nodes. A template that
    // shows artifacts needs m_artifact, which is dereferenced.
    if (prize.IsArtifact()) {
        const JoItemInfoRow& item = ItemOf(prize);
        SetText(m_description, TextKey{LocaleSheet::ITEM_TEXT, item.locale_id});
        const bool is_weapon = item.item_category == ItemCategory::ARTI_WPN;
        SetAtlasToSpriteForChar(*m_artifact, is_weapon ? SpriteType::ARTIFACT_WEAPON : SpriteType::ARTIFACT_ARMOR,
                                prize.char_id);
    }
    SetShown(m_single, true);
    SetShown(m_info, true);
}

std::vector<Ref<NodeTween>> SummonResultView::Entrances() const {
    std::vector<Ref<NodeTween>> tweens = m_single->GetAllBelow<NodeTween>();
    // Only tweens that run once count as entrances; others are neither replayed nor stopped at
    // their end.
    std::erase_if(tweens, [](const NodeTween* tween) { return tween->style != TweenStyle::Once; });
    return tweens;
}

Routine SummonResultView::CoGlow(Rarity rarity) {
    co_await Wait::Seconds(m_info->Length());
    Glow(rarity);
}

void SummonResultView::Glow(Rarity rarity) {
    ActiveEffect(rarity == Rarity::SR ? m_sr_glow : m_ssr_glow, RARITY_EFFECT_SCALE);
}
