// The box in which stories and manuals speak.
#pragma once

#include <optional>
#include <string>

#include "platform/scene/handler_list.h"
#include "ui/assistant_widget.h"

class Label;
class Sprite;
class Typewriter;

// What is said, and by whom.
struct Speech {
    std::string text;
    // A sprite of the speakers' atlas. Without one the plain box is used, which shows no name either.
    std::optional<std::string> portrait = {};
    std::string name = {};
    bool shouts = false;
    float speed = 1;
};

// Types a text into one of two boxes, with a portrait or without, and then shows the mark that asks for a tap.
class SpeechBox : public AssistantWidget {
public:
    COMPONENT(SpeechBox, AssistantWidget);

    // Characters per second at a speed; at least 1.
    static int RateAt(float speed);

    void Say(const Speech& speech);
    void Hide() const;
    bool IsWriting() const;
    // Shows the rest of the text at once.
    void Finish() const;

    // A text stands whole.
    HandlerList<> on_written;

private:
    void Init() override;
    void OnFinishTypeWriterEffect();

    // The box with a portrait, and the plain one.
    std::vector<Ref<Node>> NODE(m_boxes, "grp_desc_*");
    Ref<Node> NODE(m_name_plate, "spr_title_frame");
    Ref<Label> NODE(m_name, "lbl_char_name");
    Ref<Sprite> NODE(m_portrait, "spr_thumb");

    // Those of the box in use.
    Ref<Typewriter> m_typewriter;
    Ref<Node> m_next_mark;
};
