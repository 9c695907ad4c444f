// The two small views that many features need: a question with one or two answers, and a spinner
// while something loads. Texts must already be translated.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

enum class BasicDialogResult { Undefined = -1, FirstButtonClicked, SecondButtonClicked };

// Shows a single dialog. Create a new controller for each dialog.
struct IBasicDialogViewController {
    virtual ~IBasicDialogViewController() = default;
    // A button without text is hidden.
    virtual void ShowView(const std::string& header, const std::string& message,
                          const std::string& firstButtonOption,
                          const std::string& secondButtonOption) = 0;
    // The result is Undefined if the dialog was closed without an answer.
    virtual Routine WaitForResultAndClose(EnumeratorResult<BasicDialogResult> result) = 0;
};

struct ISpinnerViewController {
    virtual ~ISpinnerViewController() = default;
    virtual void ShowView(const std::string& message) = 0;
    virtual void UpdateMessage(const std::string& message) = 0;
    virtual void CloseView() = 0;
};

struct ISharedViewControllersFactory {
    virtual ~ISharedViewControllersFactory() = default;
    virtual std::unique_ptr<IBasicDialogViewController> CreateBasicDialogViewController() = 0;
    virtual std::unique_ptr<ISpinnerViewController> CreateSpinnerViewController() = 0;
};
