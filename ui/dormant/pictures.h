// Pictures that no screen shows today.
#pragma once

#include <string>

#include "protocol/event_ids.h"

class Node;
class Sprite;

// Colours a frame by a grade.
void UpdateGrade(Sprite& frame, int grade);
// Gives an item its frame and, if there is one, its diamond by its grade.
void UpdateGrade(int item_grade, Sprite& frame, Sprite* diamond);
// Turns a rune's frame to its place in the ring of six.
void UpdateRuneFrameRotation(Node& frame, int slot_index);
// What stands for a term of the events.
std::string GetEventBgSpriteName(protos::EventClearTermID term);
