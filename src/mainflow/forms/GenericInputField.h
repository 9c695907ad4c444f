// A field of a form, beside the InputField of a ui/Field: the hint there is its placeholder, the
// limit there its own. The placeholder is shown, and is never a value: who has typed nothing has
// the empty text.
#pragma once
#include "engine/canvas/pointer.h"
#include "foundation/events/event.h"

#include <string>

class InputField;

class GenericInputField : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int Wants() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent&) override { OnSelected(); }

    const std::string& Id() const { return id_; }
    const std::string& Text() const;
    void SetText(std::string_view text) const;  // as much of it as the limit allows
    void Propose(std::string_view text) const;  // the same, and typing replaces it
    std::string DefaultValue() const;           // the placeholder

    void Select() const;  // a placeholder that somebody has typed goes
    void OnSelected() { Selected.Raise(*this); }
    Event<GenericInputField&> Selected;  // its form then lets the player type

    InputField& Keyboard() const;

private:
    std::string id_;
};
