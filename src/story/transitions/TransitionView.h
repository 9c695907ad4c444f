// A view that covers the screen. TransitionController needs this component on the root of each
// template that it shows.
#pragma once
#include "ui/views/stack/GenericView.h"

class Text;

struct ITransitionView {
    virtual ~ITransitionView() = default;
    virtual bool SupportsCustomBackground() const = 0;
    virtual void SetCustomText(const std::string& text) = 0;  // empty: shows the default text
    virtual void SetCustomBackground(const std::string& background) = 0;  // path of a template
};

class TransitionView : public GenericView, public ITransitionView, public IOverlayView {
public:
    void Members(MemberList& m) override;

    bool SupportsCustomBackground() const override { return bool(backgroundRoot_); }
    void SetCustomText(const std::string& text) override;
    void SetCustomBackground(const std::string& background) override;

private:
    Ref<Text> textField_;
    std::string defaultText_;
    Ref<Node> backgroundRoot_;
};
