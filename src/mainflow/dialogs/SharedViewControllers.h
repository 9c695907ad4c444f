#pragma once
#include "BasicDialogView.h"
#include "SpinnerView.h"
#include "ui/toolkit/views/SharedViewControllers.h"

struct IViewPresentation;

class BasicDialogViewController : public IBasicDialogViewController {
public:
    explicit BasicDialogViewController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}

    void ShowView(const std::string& header, const std::string& message,
                  const std::string& firstButtonOption,
                  const std::string& secondButtonOption) override;
    // The dialog closes however this routine ends, even without an answer.
    Routine WaitForResultAndClose(EnumeratorResult<BasicDialogResult> result) override;

private:
    IViewPresentation& viewPresentation_;
    Ref<BasicDialogView> view_;
    bool wasShown_ = false;
};

class SpinnerViewController : public ISpinnerViewController {
public:
    explicit SpinnerViewController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}

    void ShowView(const std::string& message) override;
    void UpdateMessage(const std::string& message) override;
    void CloseView() override;
    bool ViewIsNotNull() const { return bool(view_); }

private:
    IViewPresentation& viewPresentation_;
    Ref<SpinnerView> view_;
};

class SharedViewControllersFactory : public ISharedViewControllersFactory {
public:
    explicit SharedViewControllersFactory(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}

    std::unique_ptr<IBasicDialogViewController> CreateBasicDialogViewController() override {
        return std::make_unique<BasicDialogViewController>(viewPresentation_);
    }
    std::unique_ptr<ISpinnerViewController> CreateSpinnerViewController() override {
        return std::make_unique<SpinnerViewController>(viewPresentation_);
    }

private:
    IViewPresentation& viewPresentation_;
};

// The same spinner for modules that use the toolkit's interface. They share one, which closes when
// the last of them is done.
class ToolkitSpinner : public ZenthraUi::ISpinnerViewController {
public:
    explicit ToolkitSpinner(ISharedViewControllersFactory& controllers)
        : controllers_(controllers) {}

    IUIView* ShowSpinnerView(const std::string& message) override;
    void CloseSpinnerView(IUIView* view) override;

private:
    ISharedViewControllersFactory& controllers_;
    std::unique_ptr<::ISpinnerViewController> spinner_;
    int users_ = 0;
};
