/*
 * Keeps the result of a shown view, so that callers can read it or wait for it after the view is
 * gone.
 */
#pragma once
#include "UIViewManager.h"

class UIViewState final : public IUIViewState, public std::enable_shared_from_this<UIViewState> {
public:
    UIViewState(UIViewManager& manager, IUIView& view);
    IUIView* View() const override { return view_.Get(); }
    const std::any& ClosingResult() const override;
    /* Works only for a state owned by a shared_ptr, as ShowLoaded makes it. */
    Routine WaitForClose() const override { return Wait(shared_from_this()); }

private:
    static Routine Wait(std::shared_ptr<const UIViewState> state);
    void StoreResult(IUIView& view);

    Ref<IUIView> view_;
    std::any closingResult_;
    Connection released_;
};
