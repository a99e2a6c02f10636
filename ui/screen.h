// All that the source file of a screen usually needs. README.md beside this file tells how to write one.
#pragma once

#include "platform/controls/button.h"
#include "platform/controls/toggle.h"
#include "platform/widgets/label.h"
#include "platform/widgets/sprite.h"
#include "state/present.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"
#include "ui/busy.h"
#include "ui/dialog.h"
#include "ui/input_lock.h"
#include "ui/loading.h"
#include "ui/panels.h"
#include "ui/toast.h"
