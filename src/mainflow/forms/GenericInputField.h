// A field of a form, next to the InputField of a ui/Field, whose hint and limit it uses. The hint
// is shown as a placeholder, but it's never the value: if nothing was typed, the text is empty.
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
