/*
 * Lights, moves and animates one figure. Init collects the faces of the template into m_l_grp;
 * after that UpdateStander, Speak and Listen all go through UpdateSpeeker, which sets the light,
 * the place in the drawing order, the face, and then lips and eyes. m_emotion_type names the
 * current face, and lips, eyes and blink find their sprites through it.
 */
#include "story/figures/char_story_wdgt.h"

#include <algorithm>

#include "platform/tween/tweens.h"
#include "platform/widgets/sprite.h"
#include "ui/color_preset.h"

REGISTER_COMPONENT(CharStoryWdgt);

namespace {

constexpr Vec3 SCALE(1.1f, 1.1f, 1);
constexpr float BLINK_SECONDS = 0.125f;
// Must be even: the passes go to red and back in turn, so the fourth ends in the colour from which
// the first began.
constexpr int BLINK_PASSES = 4;
constexpr float FADE_SECONDS = 1;
constexpr float QUICK_FADE_SECONDS = 0.3f;

Color LightOf(bool active) {
    return active ? ColorPreset::white : ColorPreset::story_char_disable;
}

}  // namespace

void CharStoryWdgt::UpdateStander(float x, bool flip, Emotion emotion) {
    // Comes before the new position, or a slide still under way would carry the figure off again.
    Steady();
    m_body->GetNode().SetLocalScale({flip ? -1.0f : 1.0f, 1, 1});
    GetNode().SetLocalPosition({x, BASIC_CHAR_Y_POS, 0});
    UpdateSpeeker(true, false, emotion);
}

void CharStoryWdgt::Speak(Emotion emotion) {
    UpdateSpeeker(true, true, emotion);
}

void CharStoryWdgt::Listen() {
    // Passes its own feeling, so the face stays and only light, lips and eyes change.
    UpdateSpeeker(false, false, m_emotion_type);
}

void CharStoryWdgt::UpdateLips(bool on) const {
    if (const Face* face = GetFace(m_emotion_type)) SetShown(face->m_lips, on);
}

void CharStoryWdgt::UpdateRedBlink() {
    if (!IsShown()) return;
    // Ends the earlier blink first; otherwise the new one could start from a half red colour and
    // come back to it.
    m_blink.Kill(true);
    const Sequence blink = Sequence::Create();
    const auto join = [&](Sprite* sprite) {
        blink.Join(Tweens::Tint(sprite, ColorPreset::red, BLINK_SECONDS).SetBackAndForth(BLINK_PASSES));
    };
    join(m_body);
    if (const Face* face = GetFace(m_emotion_type)) std::ranges::for_each(face->m_arr_sprites, join);
    m_blink = blink;
}

void CharStoryWdgt::UpdateFadeAlpha(bool quick, bool out) const {
    Tweens::KillOn(uiWidget());
    // Jumps to the starting value, whatever alpha an interrupted fade left behind.
    uiWidget()->SetAlpha(out ? 1 : 0);
    Tweens::Fade(uiWidget(), out ? 0 : 1, quick ? QUICK_FADE_SECONDS : FADE_SECONDS);
}

void CharStoryWdgt::Steady() const {
    Tweens::KillOn(&GetNode(), true);
    // Unlike the movement above, the fade is not completed: the next line sets the alpha anyway,
    // so a fade out that is cut short leaves the figure visible.
    Tweens::KillOn(uiWidget());
    uiWidget()->SetAlpha(1);
}

void CharStoryWdgt::Init() {
    for (const Emotion emotion : ValuesOf<Emotion>()) {
        const Ref<Node> group = GetNode().FindBelow("grp_" + Text::Lower(NameOf(emotion)));
        if (!group || emotion == Emotion::MAX) continue;
        m_l_grp.push_back(FaceOn(*group, emotion));
        // The group that the template leaves active gives the first feeling. It must be read
        // before the next line hides the group.
        if (group->IsActiveSelf()) m_emotion_type = emotion;
        group->SetActive(false);
    }
    if (m_l_grp.empty()) {
        const Face whole = FaceOn(m_body->GetNode(), Emotion::NORMAL);
        // Without groups the body itself is the one face, NORMAL. Lips and eyes are left out, so
        // that silence doesn't hide them.
        m_l_grp.push_back({whole.m_type, whole.m_go_grp, whole.m_arr_sprites});
    }
    GetNode().SetLocalScale(SCALE);
    GetNode().SetLocalPosition({0, BASIC_CHAR_Y_POS, 0});
}

CharStoryWdgt::Face CharStoryWdgt::FaceOn(Node& group, Emotion emotion) const {
    Face face{emotion, &group};
    for (const Ref<Sprite> sprite : group.GetAllBelow<Sprite>()) {
        const Node& node = sprite->GetNode();
        // The body is coloured on its own, and sprites switched off in the template are left out.
        // The group's own node counts even when it is inactive.
        if (sprite == m_body || (&node != &group && !node.IsActiveSelf())) continue;
        face.m_arr_sprites.push_back(sprite);
        if (node.Name() == "spr_lips") face.m_lips = sprite;
        if (node.Name() == "spr_eyes") face.m_eyes = sprite;
    }
    return face;
}

const CharStoryWdgt::Face* CharStoryWdgt::GetFace(Emotion emotion) const {
    // The pointer leads into m_l_grp, which stays as it is after Init.
    const auto face = std::ranges::find(m_l_grp, emotion, &Face::m_type);
    return face == m_l_grp.end() ? nullptr : &*face;
}

// A blink that went on would end in the light from before.
void CharStoryWdgt::UpdateSpeeker(bool active, bool talks, Emotion emotion) {
    if (m_blink.CompletedShare() > 0) m_blink.Kill(true);
    m_body->SetColor(LightOf(active));
    if (active) ComeForward();
    UpdateEmotion(active, emotion);
    // Follows UpdateEmotion, so that the lips and eyes are those of the new face.
    UpdateLips(talks);
    if (const Face* face = GetFace(m_emotion_type)) SetShown(face->m_eyes, talks);
}

void CharStoryWdgt::UpdateEmotion(bool active, Emotion emotion) {
    const Face* face = GetFace(m_emotion_type);
    if (!face) return;
    if (const Face* next = GetFace(emotion); next && next != face) {
        SetShown(face->m_go_grp, false);
        face = next;
        m_emotion_type = emotion;
    }
    for (Sprite* sprite : face->m_arr_sprites) sprite->SetColor(LightOf(active));
    // A listener's face is coloured but not brought out, so a figure that has only listened since
    // Init shows no face group.
    if (active) SetShown(face->m_go_grp, true);
}

// The order of the tree is the order of drawing.
void CharStoryWdgt::ComeForward() const {
    GetNode().SetSiblingIndex(GetNode().Parent()->Children().size() - 1);
}
