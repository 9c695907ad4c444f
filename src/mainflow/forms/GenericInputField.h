// Makes a ui/Field part of a form. Put it on the same node as the InputField; it uses that one's
// hint and limit. The hint is shown as a placeholder, but it's never the value: if nothing was
// typed, the text is empty.
#pragma once
#include "engine/canvas/pointer.h"
#include "foundation/events/event.h"

#include <string>

class InputField;

class GenericInputField : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int HandledActions() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent&) override { OnSelected(); }

    const std::string& Id() const { return id_; }
    const std::string& Text() const;
    void SetText(std::string_view text) const;  // cut off at the limit
    void Propose(std::string_view text) const;  // like SetText, but typing replaces the text
    std::string DefaultValue() const;           // the placeholder

    void Select() const;  // clears a text that equals the placeholder
    void OnSelected() { Selected.Raise(*this); }
    Event<GenericInputField&> Selected;  // its form then lets the player type

    InputField& GetInputField() const;

private:
    std::string id_;
};
