/*
 * Shows a waiting text while the store works. The factory makes a new controller for each caller,
 * and a controller holds its view from ShowView to CloseView. The view presentation is only
 * referenced, so it must outlive them.
 */
#pragma once
#include "IProgressViewController.h"
#include "engine/canvas/text.h"
#include "ui/views/stack/GenericView.h"

struct IViewPresentation;

class ProgressView : public GenericView {
public:
    void Members(MemberList& m) override { m("text", label_); }
    void Initialize(std::string text) { label_->Set(std::move(text)); }
    /* The player can't answer this view; it goes away when its controller closes it. */
    bool AwaitsAnswer() const override { return false; }

private:
    /* Filled through Members under the name "text", which must happen before Initialize uses it. */
    Ref<Text> label_;
};

class ProgressViewController : public IProgressViewController {
public:
    explicit ProgressViewController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    void ShowView() override;
    void CloseView() override;

private:
    IViewPresentation& viewPresentation_;
    Ref<ProgressView> view_;
};

class ProgressViewControllerFactory : public IProgressViewControllerFactory {
public:
    explicit ProgressViewControllerFactory(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    std::unique_ptr<IProgressViewController> CreateProgressViewController() override {
        return std::make_unique<ProgressViewController>(viewPresentation_);
    }

private:
    IViewPresentation& viewPresentation_;
};
