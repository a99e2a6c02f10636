/*
 * Registers the component, whose defaults describe a widget with nothing unfolded.
 */
#include "ui/widgets/folding_widget.h"

REGISTER_COMPONENT(FoldingWidget);
