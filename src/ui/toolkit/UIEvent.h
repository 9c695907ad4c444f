// What the older toolkit's buttons and labels have in common with the canvas, for screens that
// still name them.
#pragma once
#include "engine/node/component.h"

class Text;

// Who sent the call that is being answered right now.
struct UIEvent {
    Node* sender;
    static inline const UIEvent* Current = nullptr;  // none while nobody does
};

// Calls an operation of another node: KorvaneUIButton: { receiver: "Panel", methodName: "Close" }
class KorvaneUIButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Invoke();

private:
    Ref<Node> receiver_;
    std::string methodName_;
};

class UILabel : public Component {
public:
    const std::string& Get() const { return text_; }
    void Set(std::string text);

protected:
    virtual void OnFill() = 0;  // shows the text

private:
    std::string text_;
};

// Shows it on a canvas.
class UILabelWrapper : public UILabel {
public:
    void Members(MemberList& m) override;
    void OnFill() override;

private:
    Ref<Text> target_;
};
