/*
 * Lays the texture over the widget's rectangle as one quad.
 */
#include "platform/widgets/texture_widget.h"

REGISTER_COMPONENT(TextureWidget);

void TextureWidget::Build(MeshBuilder& builder, Color color) {
    if (m_texture) builder.Add(QuadOf(LocalRect(), m_uv, color), m_texture);
}
