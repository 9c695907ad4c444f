// For views in which somebody in a hurry doesn't just press the first button.
#pragma once

struct IAnsweredInHaste {
    virtual ~IAnsweredInHaste() = default;
    virtual void AnswerInHaste() = 0;
};
