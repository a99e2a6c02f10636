// What a test scene stands on. A scene is built in, and so can only name the templates of the bundles:
//
//     stage   MapProp prf_name=stage_10
//     actor   FigureProp prf_name=char_wren @-3,-1.3
//     camera  Prop prf_name=motion_short_normal_timeline
#pragma once

#include <string>

#include "battle/engine/battle_types.h"
#include "platform/routine/job.h"
#include "platform/scene/node.h"

// Makes an instance of its template below its own node as it wakes.
class Prop : public Component {
public:
    COMPONENT(Prop, Component);

    std::string FIELD(m_prf_name);

private:
    void OnWake() override;
};

// The same for a figure, which gets its view and its shadow.
class FigureProp : public Prop {
public:
    COMPONENT(FigureProp, Prop);

private:
    void OnWake() override;

    BattleEngine::CHAR_DIR FIELD(m_faces);
};

// Has the map manager load it, which also switches the map's camera on.
class MapProp : public Prop {
public:
    COMPONENT(MapProp, Prop);

private:
    void OnWake() override;
};

// The first component of a kind on or below a node that the scene may have left out; or none.
template <class T>
Ref<T> PropAt(const Node* node) {
    return node ? node->GetBelow<T>() : nullptr;
}

// Loads a map for a scene without a battle: it shows figures and effects, and no grid.
Job<bool> LoadSceneMap(const std::string& name);
