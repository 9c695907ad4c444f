// What somebody in a hurry answers, whoever asks: the first thing that is offered. For commands
// that play on by themselves.
#pragma once

struct IView;

// On views that no button answers.
struct IAnsweredInHaste {
    virtual ~IAnsweredInHaste() = default;
    virtual void AnswerInHaste() = 0;
};

void AnswerInHaste(IView& view);
