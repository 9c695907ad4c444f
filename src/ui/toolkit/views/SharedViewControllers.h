// How shared modules show a spinner or a question while they work. The game provides the spinner.
// It doesn't show the questions: BasicDialogViewControllerTemp returns null and waits for nothing.
#pragma once
#include "IUIView.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

namespace ZenthraUi {
struct ISpinnerViewController {
    virtual ~ISpinnerViewController() = default;
    virtual IUIView* ShowSpinnerView(const std::string& message) = 0;  // may be null
    virtual void CloseSpinnerView(IUIView* view) = 0;
};

struct IBasicDialogViewController {
    virtual ~IBasicDialogViewController() = default;
    virtual IUIView* ShowBasicDialogView(const std::string& header, const std::string& message,
                                         const std::string& button0,
                                         const std::string& button1) = 0;  // may be null
    virtual Routine WaitForClosingResult(IUIView* view, EnumeratorResult<int> button) = 0;
    virtual void CloseBasicDialogView(IUIView* view) = 0;
};

struct BasicDialogViewControllerTemp : IBasicDialogViewController {
    IUIView* ShowBasicDialogView(const std::string&, const std::string&, const std::string&,
                                 const std::string&) override {
        return nullptr;
    }
    Routine WaitForClosingResult(IUIView*, EnumeratorResult<int>) override { co_return; }
    void CloseBasicDialogView(IUIView*) override {}
};
}  // namespace ZenthraUi
