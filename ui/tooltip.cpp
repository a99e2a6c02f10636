/*
 * Fills one shared panel with a message, a titled text beside a picture, or a skill, and places it
 * next to the widget that is held. The Show functions hand TooltipMgr a function that fills the
 * panel; those that need a table row for their texts return early without one. The manager makes
 * the panel on first use, remembers the target, fills, then places, since the position depends on
 * the size that filling gives. The remembered target lets UpdateTooltipOnlyMsg change the text
 * later, and lets the late frame hide the tooltip along with it.
 */
#include "ui/tooltip.h"

#include "core/single_ton.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/panel.h"
#include "ui/game_texts.h"
#include "ui/manager/gui_mgr.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/thumb_rune_wdgt.h"

using namespace GameData;

namespace {

constexpr int PADDING = 30;
constexpr int SCREEN_MARGIN = 12;
// In a skill's need_mana this value is no amount: it stands for n_min_active_mana from the
// constants.
constexpr int NEEDS_LEAST_MANA = -1;

// Its two layouts hang from their top left corner, and grow with their text.
class CommonTooltipPanel : public AssistantPanel {
public:
    COMPONENT(CommonTooltipPanel, AssistantPanel);

    // A title moves the message to the titled layout, where it becomes the text below the title,
    // without a picture.
    void UpdateViewOnlyMsg(std::string_view msg, std::string_view title) {
        if (!title.empty()) return UpdateViewTitled(title, msg, nullptr);
        SetText(m_message, msg);
        // The text has to be set before it is measured. A message of 200 by 40 gets a ground of
        // 260 by 100.
        m_message_ground->SetSize(m_message->Width() + 2 * PADDING, m_message->Height() + 2 * PADDING);
        ShowLayout(m_message_ground);
    }

    // The text stands beside one picture, or alone.
    void UpdateViewTitled(std::string_view title, std::string_view text, const Node* picture) {
        SetText(m_title, title);
        SetText(m_text, text);
        // Only the child that holds the picture stays active, so what an earlier tooltip showed
        // goes away; without a picture all of them are hidden.
        for (Node* each : m_pictures->Children()) each->SetActive(picture && picture->IsWithin(each));
        // With a picture the indent is 144 + 30 = 174 and the words start at 204. Words 300 wide
        // then give a ground of 174 + 300 + 60 = 534, and a text 60 high one of 144 + 60 = 204, as
        // the picture is taller than title and text (114).
        const int indent = picture ? PICTURE_SIZE + PADDING : 0;
        m_words->SetLocalPosition(Vec3(PADDING + indent, -PADDING, 0));
        m_titled_ground->SetSize(indent + std::max(m_title->Width(), m_text->Width()) + 2 * PADDING,
                                 std::max(picture ? PICTURE_SIZE : 0, TITLE_HEIGHT + m_text->Height()) + 2 * PADDING);
        ShowLayout(m_titled_ground);
    }

    void UpdateViewSkill(const SkillWording& skill, SkillIndex slot) {
        const JoSkillDataRow* row = Tables().GetSkillData(skill.skill_id);
        UpdateViewTitled(LocaleText(LocaleSheet::SKILL_NAME, skill.skill_id), GetSkillDescription(skill),
                         &m_skill_frame->GetNode());
        UpdateSkillFrameByType(*m_skill_frame, slot);
        SetSpriteAutoDecide(*m_skill_picture, row);
        // The skill type is tested as a set of bits, so a skill that is ACTIVE among other things
        // counts too. A missing row hides the mana.
        const bool costs_mana = row && (NumberOf(row->skill_type) & NumberOf(BattleEngine::BE_SKILL_TYPE::ACTIVE));
        SetShown(m_mana_group, costs_mana);
        if (costs_mana)
            SetText(m_mana,
                    row->need_mana == NEEDS_LEAST_MANA ? Tables().ConstData().n_min_active_mana : row->need_mana);
    }

    // The size of the layout that was filled last, so one of the UpdateView methods has to run
    // first.
    Vec2 Size() const { return m_ground->Size(); }

    // These two are public because the Show functions draw them before the texts are laid out
    // around them.
    Ref<ThumbBasicWdgt> NODE(m_item_wdgt, "dummy_thumb");
    Ref<ThumbRuneWdgt> NODE(m_rune_wdgt, "dummy_rune");

private:
    static constexpr int PICTURE_SIZE = 144;
    static constexpr int TITLE_HEIGHT = 54;

    void Init() override { m_b_use_fade_motion = false; }
    void ShowLayout(Ref<Sprite> ground) {
        m_ground = ground;
        // The parents are switched, not the grounds, so that the texts and pictures of the other
        // layout vanish with it.
        SetShown(m_titled_ground->GetNode().Parent(), ground == m_titled_ground);
        SetShown(m_message_ground->GetNode().Parent(), ground == m_message_ground);
    }

    Ref<Sprite> NODE(m_titled_ground, "grp_type_0/spr_bg");
    Ref<Node> NODE(m_pictures, "grp_pictures");
    Ref<Node> NODE(m_words, "grp_words");
    Ref<Label> NODE(m_title, "grp_words/lbl_title");
    Ref<Label> NODE(m_text, "grp_words/lbl_desc");
    Ref<Sprite> NODE(m_skill_frame, "spr_skill");
    Ref<Sprite> NODE(m_skill_picture, "spr_skill/spr_thumb");
    Ref<Node> NODE(m_mana_group, "grp_active");
    Ref<Label> NODE(m_mana, "lbl_cost");
    Ref<Sprite> NODE(m_message_ground, "grp_type_1/spr_bg");
    Ref<Label> NODE(m_message, "grp_type_1/lbl_desc");

    Ref<Sprite> m_ground;
};

// Holds the tooltip above all panels. It makes it when it is first wanted.
class TooltipMgr : public Kiln::SingleTon<TooltipMgr> {
public:
    COMPONENT(TooltipMgr, SingleTon);

    template <class Fill>
    void Show(Node& target, Fill fill) {
        if (!m_common_tooltip) Open();
        // SetTooltipPos reads both the target and the size of the filled panel, so it has to come
        // after these two steps. The panel is shown last, when it already stands in its place.
        m_target = &target;
        fill(*m_common_tooltip);
        SetTooltipPos();
        SetShown(m_common_tooltip, true);
    }
    void Hide() {
        m_target = nullptr;
        SetShown(m_common_tooltip, false);
    }
    Ref<Node> Target() const { return m_target; }

private:
    void Open() {
        m_common_tooltip =
            GuiMgr::inst()->Ruler().CreatePanel("pnl_common_tooltip", &GetNode()).As<CommonTooltipPanel>();
        m_common_tooltip->SetDepthRecursive(GetNode().Get<Panel>()->Depth());
    }

    void SetTooltipPos() const {
        const Ref<Widget> widget = m_target->Get<Widget>();
        // The target may lie anywhere in the scene, so its rectangle is brought into this node's
        // space, where the tooltip is placed. A target without a widget counts as an empty
        // rectangle.
        const Rect target =
            Bounds::Mapped(widget ? widget->LocalRect() : Rect(), GetNode().ToLocal() * m_target->ToWorld());
        const Vec2 size = m_common_tooltip->Size();
        // Half the screen less the margin, counted from the middle: a width of 1920 gives 960 - 12
        // = 948 to either side.
        const Vec2 reach = Vec2(GuiMgr::inst()->GetScaledFullWidth(), GuiMgr::inst()->GetScaledFullHeight()) / 2 -
                           Vec2(SCREEN_MARGIN, SCREEN_MARGIN);
        // The position is the tooltip's top left corner. A target right of the middle gets the
        // tooltip on its left, and one above the middle has it hang from its lower edge; otherwise
        // it is the other way round.
        const float left = target.Center().x >= 0 ? target.Left() - size.x : target.Right();
        const float top = target.Center().y >= 0 ? target.Bottom() : target.Top() + size.y;
        // Keeps the tooltip within reach: one 600 wide beside a target whose left edge is at -400
        // would start at -1000, and is moved to -948. If it is too large to fit, its left and top
        // edges win.
        m_common_tooltip->GetNode().SetLocalPosition({std::max(std::min(left, reach.x - size.x), -reach.x),
                                                      std::min(std::max(top, size.y - reach.y), reach.y), 0});
    }

    // A button that is hidden while it is held sends no release.
    void OnLateFrame() override {
        // Asks for the target each frame while the tooltip is up; one that no longer exists counts
        // as hidden.
        if (m_common_tooltip && m_common_tooltip->IsShown() && !(m_target && m_target->IsActive())) Hide();
    }

    Ref<CommonTooltipPanel> m_common_tooltip;
    Ref<Node> m_target;
};

// Fills the titled layout with the two texts of a row, beside the thumbnail that `draw` has filled.
template <class Draw>
void ShowWithThumb(Node& target, LocaleSheet names, LocaleSheet texts, int key, Draw draw) {
    TooltipMgr::inst()->Show(target, [&](CommonTooltipPanel& tooltip) {
        // The thumbnail is drawn first, because its node tells UpdateViewTitled which picture to
        // leave active.
        const UiBase& thumb = draw(tooltip);
        tooltip.UpdateViewTitled(LocaleText(names, key), LocaleText(texts, key), &thumb.GetNode());
    });
}

}  // namespace

REGISTER_COMPONENT(CommonTooltipPanel);
REGISTER_COMPONENT(TooltipMgr);

void ShowTooltipOnlyMsg(Node& target, std::string_view msg, std::string_view title) {
    TooltipMgr::inst()->Show(target, [&](CommonTooltipPanel& tooltip) { tooltip.UpdateViewOnlyMsg(msg, title); });
}

void ShowTooltipItem(Node& target, const ItemInfo& item) {
    const JoItemInfoRow* row = Tables().GetItemInfoRow(item.m_rcode);
    if (!row) return;
    ShowWithThumb(target, LocaleSheet::ITEM_NAME, LocaleSheet::ITEM_TEXT, row->locale_id,
                  [&](auto& tooltip) -> UiBase& {
                      // The thumbnail is itself part of a tooltip, so it is drawn with its own
                      // switched off.
                      tooltip.m_item_wdgt->UpdateViewForItem(item, {.tooltip = false});
                      return *tooltip.m_item_wdgt;
                  });
}

void ShowTooltipRune(Node& target, const RuneLook& rune) {
    const JoItemInfoRow* row = Tables().GetItemInfoRow(ItemCategory::RUNE, rune.rune_no);
    if (!row) return;
    ShowWithThumb(target, LocaleSheet::ITEM_NAME, LocaleSheet::ITEM_TEXT, row->locale_id,
                  [&](auto& tooltip) -> UiBase& {
                      tooltip.m_rune_wdgt->UpdateView(rune);
                      // This thumbnail must not answer a hold either.
                      tooltip.m_rune_wdgt->EnableHoldButton(false);
                      return *tooltip.m_rune_wdgt;
                  });
}

void ShowTooltipChar(Node& target, int char_id) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id);
    if (!row) return;
    // Characters are named by their own id; the row only proves that the character exists and
    // gives its stars.
    ShowWithThumb(target, LocaleSheet::CHAR_ALLY_NAME, LocaleSheet::CHAR_ALLY_TEXT, char_id,
                  [&](auto& tooltip) -> UiBase& {
                      tooltip.m_item_wdgt->UpdateViewForChar({.char_id = char_id, .star = row->star});
                      return *tooltip.m_item_wdgt;
                  });
}

void ShowTooltipAlteredStatus(Node& target, BattleEngine::AlteredStatusType status, int turns) {
    const JoAlteredStatusRow* row = Tables().GetAlteredStatusData(status);
    if (!row) return;
    ShowWithThumb(target, LocaleSheet::ALTERED_STATUS_NAME, LocaleSheet::ALTERED_STATUS_TEXT, row->locale_id,
                  [&](auto& tooltip) -> UiBase& {
                      tooltip.m_item_wdgt->UpdateViewForAlteredStatus(status, turns);
                      return *tooltip.m_item_wdgt;
                  });
}

void ShowTooltipSkill(Node& target, SkillWording skill, SkillIndex slot) {
    // The skill is taken by value, so this mark stays out of the caller's copy. It has to be set
    // before the description is made.
    skill.is_awaken_skill = slot == SkillIndex::AWAKEN;
    TooltipMgr::inst()->Show(target, [&](CommonTooltipPanel& tooltip) { tooltip.UpdateViewSkill(skill, slot); });
}

void ShowTooltipCharBattleType(Node& target, CharBattleType first, CharBattleType second) {
    // A second type of NONE adds neither a text nor a line break.
    ShowTooltipOnlyMsg(target, GetBattleTypeLocale(first, true) +
                                   (second == CharBattleType::NONE ? "" : '\n' + GetBattleTypeLocale(second, true)));
}

void UpdateTooltipOnlyMsg(std::string_view msg, std::string_view title) {
    // Goes through the whole of Show again, since a new text may change the size and with it the
    // position. Without a target, nothing opens.
    if (const Ref<Node> target = TooltipMgr::inst()->Target()) ShowTooltipOnlyMsg(*target, msg, title);
}

void HideTooltip() {
    if (TooltipMgr::inst()) TooltipMgr::inst()->Hide();
}
