#include "ui/dormant/pictures.h"

#include "platform/widgets/sprite.h"
#include "ui/color_preset.h"

namespace {

constexpr float FRAME_ROTAION_ANGLE = 60;

// The step that a grade belongs to: 0, 1 to 2, 3 to 5, 6 to 9, and all above.
int StepOf(int grade) {
    constexpr int LAST_GRADES[] = {0, 2, 5, 9};
    return static_cast<int>(std::ranges::lower_bound(LAST_GRADES, grade) - LAST_GRADES);
}

}  // namespace

void UpdateGrade(Sprite& frame, int grade) {
    using namespace ColorPreset;
    constexpr Color COLORS[] = {grade_white, grade_green, grade_blue, grade_purple, grade_yellow};
    frame.SetColor(COLORS[StepOf(grade)]);
}

void UpdateGrade(int item_grade, Sprite& frame, Sprite* diamond) {
    // There is no frame for a grade below 0, and it gets the last.
    frame.SetSpriteName(Text::Fill("frame_char_{0}", item_grade < 0 ? 5 : StepOf(item_grade) + 1));
    if (diamond) diamond->SetSpriteName(Text::Fill("char_grade_{0}", item_grade + 1));
}

void UpdateRuneFrameRotation(Node& frame, int slot_index) {
    const float degrees = FRAME_ROTAION_ANGLE * (slot_index < 3 ? slot_index : 8 - slot_index);
    frame.SetLocalRotation(Rotation::FromAngles({0, 0, degrees}));
}

std::string GetEventBgSpriteName(protos::EventClearTermID term) {
    // By the term's number.
    constexpr int PICTURES[] = {0, 0,  14, 16, 5, 7,  13, 7, 13, 4, 7,  12, 6,  2,  0,  0,  10, 3,
                                9, 18, 13, 12, 9, 17, 6,  2, 0,  0, 11, 15, 15, 15, 15, 15, 15, 19};
    const int number = NumberOf(term);
    return Text::Fill("event_obj_{0}", number >= 0 && number < std::ssize(PICTURES) ? PICTURES[number] : 0);
}
