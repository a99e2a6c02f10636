// The standing figure of stories and manuals.
#pragma once

#include <vector>

#include "data/story_directors.h"
#include "platform/tween/tween.h"
#include "ui/assistant_widget.h"

class Sprite;

// A body with a face for each feeling that its template has: the groups "grp_normal", "grp_sml" and so on. Whoever
// speaks is lit and stands in front, and the others are grey. Lips and eyes move by themselves while they are shown.
class CharStoryWdgt : public AssistantWidget {
public:
    COMPONENT(CharStoryWdgt, AssistantWidget);

    using Emotion = Story::Emotion;

    static constexpr float BASIC_CHAR_Y_POS = 80;

    // Puts it at a place, lit, in front of the others. A feeling that it has no face for changes nothing.
    void UpdateStander(float x, bool flip, Emotion emotion);
    // It begins to speak, or somebody else does.
    void Speak(Emotion emotion);
    void Listen();
    void UpdateLips(bool on) const;

    void UpdateRedBlink();
    void UpdateFadeAlpha(bool quick, bool out) const;
    // Ends a fade, a slide or a shake, and makes it opaque.
    void Steady() const;

    Emotion m_emotion_type = Emotion::NORMAL;

private:
    struct Face {
        Emotion m_type;
        Ref<Node> m_go_grp;
        std::vector<Ref<Sprite>> m_arr_sprites = {};
        Ref<Sprite> m_lips = {};
        Ref<Sprite> m_eyes = {};
    };

    void Init() override;
    Face FaceOn(Node& group, Emotion emotion) const;
    const Face* GetFace(Emotion emotion) const;
    void UpdateSpeeker(bool active, bool talks, Emotion emotion);
    void UpdateEmotion(bool active, Emotion emotion);
    void ComeForward() const;

    Ref<Sprite> NODE(m_body, "spr_char");

    std::vector<Face> m_l_grp;
    Tween m_blink;
};
