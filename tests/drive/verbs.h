// What the steps of a journey mean.
#pragma once

class Driver;
class Step;

// Does one step, or raises a StepFailure.
void Perform(Driver& driver, Step& step);
