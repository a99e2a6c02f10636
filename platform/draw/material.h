// Materials: how a renderer's quads look. One is written as an outline:
//
//     material look=Dissolving color=#ffe0c0 texture=$tex_ember texture_scale=2,1 queue=2000
//       real _ClipRange 0.25
//       color _TintColor #ffffff
//       vector _Area 0,0,0,0
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/content/authored.h"
#include "platform/draw/drawable.h"
#include "platform/draw/edges.h"
#include "platform/draw/texture.h"

// A look with its colour, texture and named values. Any name can be stored; the drawing heeds those named here.
class Material : public Asset {
public:
    ASSET(Material, Asset, "material");
    AUTHORED(Material);

    // The real that is the radius of the blurred look, in pixels.
    static constexpr std::string_view BLUR_RADIUS = "_Radius";
    // The real that is the share which the dissolving look has eaten.
    static constexpr std::string_view DISSOLVED_SHARE = "_ClipRange";
    // A colour that multiplies the main one.
    static constexpr std::string_view TINT = "_TintColor";
    // A vector: left, bottom, right and top in the world. Nothing is drawn outside them, unless all are 0.
    static constexpr std::string_view AREA = "_Area";
    // The passes that do one half of a blur each. Any other number does all that the look does.
    static constexpr int BLUR_ACROSS_PASS = 1;
    static constexpr int BLUR_DOWN_PASS = 2;

    // A name that was never set reads as 0, white, and four zeros.
    float GetReal(std::string_view name) const;
    Color GetColor(std::string_view name) const;
    Edges GetVector(std::string_view name) const;
    void SetReal(std::string_view name, float value);
    void SetColor(std::string_view name, Color value);
    void SetVector(std::string_view name, Edges value);

    // Takes over all that another has, but for its name.
    void CopyFrom(const Material& other);
    // The look with its strength.
    Finish GetFinish() const;

    Look FIELD(look);
    Color FIELD(color);
    AssetRef<Texture> FIELD(texture);
    Vec2 FIELD_DEFAULT(texture_scale, Vec2(1, 1));
    Vec2 FIELD(texture_offset);
    int FIELD_DEFAULT(queue, DrawOrder::CLEAR_QUEUE);
    // Whether lights tint it.
    bool FIELD(lit);
    // Whether it is unseen from behind.
    bool FIELD(one_sided);

private:
    template <class Value>
    using Named = std::map<std::string, Value, std::less<>>;

    void Read(std::string bytes, const Links& links) override;
    void ReadNamedValue(const std::vector<Word>& words);

    Named<float> m_reals;
    Named<Color> m_colors;
    Named<Edges> m_vectors;
};
