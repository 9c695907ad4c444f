// For views that AnswerInHaste can't answer just by pressing their first button.
#pragma once

struct IAnsweredInHaste {
    virtual ~IAnsweredInHaste() = default;
    virtual void AnswerInHaste() = 0;
};
