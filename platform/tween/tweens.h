// Builds tweens in code.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/math/color.h"
#include "platform/math/vector.h"
#include "platform/tween/tween.h"

class Camera;
class Element;
class Material;
class Node;
class Widget;

enum class Axis { X, Y, Z };

// Each builder gives a tween that takes one value of its target to `to`. It first moves in the next tween phase, and
// reads its start value then. It follows game time, goes on while its target is inactive, and ends without a callback
// when the target is gone.
namespace Tweens {

// The position in the world, or along one of its axes.
Tween Move(Node* node, Vec3 to, float seconds);
Tween MoveLocal(Node* node, Vec3 to, float seconds);
Tween MoveLocal(Node* node, Axis axis, float to, float seconds);
Tween Scale(Node* node, Vec3 to, float seconds);
Tween Scale(Node* node, float to, float seconds);
// To angles in degrees, the shortest way. A relative one turns by them, however large they are.
Tween Rotate(Node* node, Vec3 to, float seconds);
Tween RotateLocal(Node* node, Vec3 to, float seconds);
// Swings the scale out by an amount, and ever less to both sides, `vibrato` times a second. Swings to the other side
// are multiplied by the elasticity. It ends exactly where it began.
Tween PunchScale(Node* node, Vec3 amount, float seconds, int vibrato = 10, float elasticity = 1);
// Throws the local position to and fro, `vibrato` times a second and ever less. Each throw goes the other way, give or
// take `randomness` degrees. It ends exactly where it began.
Tween Shake(Node* node, Vec3 strength, float seconds, int vibrato = 10, float randomness = 90);

struct PathOptions {
    // Whether the node's z axis looks along the way.
    bool turns = false;
    // Hears of every point that is reached, from 0. It is given the tween, whose time scale it may change.
    std::function<void(int point, Tween tween)> on_point{};
};
// Goes from where the node is along a smooth curve through points of the world. Equal shares cover equal lengths.
Tween Path(Node* node, std::vector<Vec3> points, float seconds, PathOptions options = {});

// The alpha of a widget or a drawing panel.
Tween Fade(Element* element, float to, float seconds);
Tween Tint(Widget* widget, Color to, float seconds);
Tween Height(Widget* widget, int to, float seconds);

// The main colour of a material, or one of its named values.
Tween Tint(Material* material, Color to, float seconds);
Tween Size(Camera* camera, float to, float seconds);

// Any number. The two functions are not called once the target is gone.
Tween Number(const Object* target, std::function<float()> get, std::function<void(float)> set, float to, float seconds);

// Whether new tweens ignore the time scale. Old ones stay as they are.
void SetRealTimeByDefault(bool real_time);
void PauseAll();
// Wakes exactly those that PauseAll has stopped.
void ResumeAll();
void KillAll(bool complete = false);
// Kills the tweens of one target. The steps of sequences are left to them.
void KillOn(const Object* target, bool complete = false);

}  // namespace Tweens
