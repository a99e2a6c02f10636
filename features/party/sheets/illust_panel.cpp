/*
 * Shows an illustration upright beside its story, then turns it on its side at the first tap. Init
 * records the upright position and the aspect ratio, which the turns in both directions rely on.
 * UpdateView resets the tap state and the pose, so a reopened panel starts upright. While m_turn
 * is set, taps and closing are ignored.
 */
#include "features/party/sheets/illust_panel.h"

#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(IllustPanel);

namespace {

constexpr float TURN_SECONDS = 0.7f;

}  // namespace

void IllustPanel::Init() {
    // Taken before anything moves the picture, as RotationToVertical returns it to this place.
    m_upright_place = m_picture->GetNode().LocalPosition();
    m_f_aspect = m_picture->Size().x / m_picture->Size().y;
    m_picture->SetKeepsAspect(true);
}

void IllustPanel::UpdateView(int id, int skin_id, GameData::SpriteType type) {
    if (type == GameData::SpriteType::CHAR_ILLUST) {
        SetAtlasToSpriteForChar(*m_picture, type, id, skin_id);
    } else {
        SetAtlasToSpriteForBoss(*m_picture, type, id);
    }
    m_b_is_clicked = false;
    RotationToVertical();
    UpdateInfo(id);
}

void IllustPanel::OnClickBack() {
    if (m_turn) return;
    Close();
}

void IllustPanel::UpdateInfo(int id) {
    const std::string lines = Text::Replace(LocaleText(LocaleSheet::CHAR_STORY1_TEXT, id), "[c][/c] ", "\n");
    // The facts are views into lines, which therefore has to outlive them; splitting a temporary
    // would leave them dangling.
    const std::vector<std::string_view> facts = Text::Split(lines, '\n');
    // Too few facts hide the whole group and return, so the loop below can index facts by label.
    // Extra ones are ignored.
    const bool has_story = facts.size() >= m_facts.size();
    SetShown(m_facts_and_tales, has_story);
    if (!has_story) return;
    for (size_t i = 0; i < m_facts.size(); ++i) SetText(m_facts[i], facts[i]);
    SetText(m_first_tale, TextKey{LocaleSheet::CHAR_STORY2_TEXT, id});
    SetText(m_second_tale, TextKey{LocaleSheet::CHAR_STORY3_TEXT, id});
}

void IllustPanel::RotationToVertical() {
    m_picture->GetNode().SetLocalRotation({});
    m_picture->GetNode().SetLocalPosition(m_upright_place);
    m_picture->SetHeight(Truncate(InterfaceSize().y));
    m_story->Replay();
}

void IllustPanel::RotationToHorizontal() {
    Node* node = &m_picture->GetNode();
    // After a quarter turn the picture's width runs along the screen's height, so its own height
    // becomes screen height divided by aspect. At aspect 0.5 and a height of 720 that is 1440,
    // which makes the width 720.
    const int length = Truncate(InterfaceSize().y / m_f_aspect);
    m_story->Replay(false);
    // Join lets the rotation and the move run together with the growth, so all three take the same
    // 0.7 seconds.
    m_turn = Sequence::Create()
                 .Append(Tweens::Height(m_picture, length, TURN_SECONDS).SetEase(Ease::CircIn))
                 .Join(Tweens::RotateLocal(node, {0, 0, 90}, TURN_SECONDS).SetEase(Ease::BackIn))
                 .Join(Tweens::MoveLocal(node, {}, TURN_SECONDS));
}

void IllustPanel::OnClick_btn_illust() {
    if (m_turn) return;
    // exchange returns the old flag while setting it, so the first tap passes on and the second
    // closes. Without an atlas nothing turns, yet the tap still counts.
    if (std::exchange(m_b_is_clicked, true)) return Close();
    if (m_picture->GetAtlas()) RotationToHorizontal();
}
