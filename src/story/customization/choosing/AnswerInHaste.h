// What somebody in a hurry answers, whoever asks: the first thing that is offered. For commands
// that play on by themselves.
#pragma once
#include "IAnsweredInHaste.h"

struct IView;

void AnswerInHaste(IView& view);
