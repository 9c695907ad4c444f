// Answers any view like a player in a hurry, with the first thing that it offers. For commands that
// can't wait for a player.
#pragma once
#include "IAnswersWithFirstOption.h"

struct IView;

void AnswerWithFirstOption(IView& view);
