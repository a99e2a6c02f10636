// How a tool turns down what the developer has typed.
#pragma once

#include <stdexcept>

// It is raised before anything has changed. TotalEdit::Attempt shows its text in the error pop-up.
class Refusal : public std::invalid_argument {
public:
    using std::invalid_argument::invalid_argument;
};
