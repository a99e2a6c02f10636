// The question before a step that can't be taken back.
#pragma once

#include <string>

#include "ui/dialog.h"

// Yes or no, below the warning's icon.
inline WhenClosed AskGravely(std::string title, std::string question) {
    return Dialog::Show({.icon = NOTICE_TYPE::WARNING,
                         .buttons = BTN_TYPE::YES_NO,
                         .title = std::move(title),
                         .msg = std::move(question)});
}
