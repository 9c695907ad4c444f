// For views that AnswerWithFirstOption can't answer just by pressing their first button.
#pragma once

struct IAnswersWithFirstOption {
    virtual ~IAnswersWithFirstOption() = default;
    virtual void AnswerWithFirstOption() = 0;
};
