// The fields of one view, beside a KeyboardHandler. What the player types stands in them at once.
#pragma once
#include "KeyboardHandler.h"
#include "ui/toolkit/IInputFieldsForm.h"
#include "ui/toolkit/elements/Needed.h"

class UIInputField;

class InputFieldsForm : public Component, public IInputFieldsForm, public ICheckedContent {
public:
    void Members(MemberList& m) override;
    std::string FindFault() const override { return FaultWithout<KeyboardHandler>(*this); }
    void OnFirstRun() override;

    void SetFieldValues(const Values& fieldsAndValues) override;
    bool IsInputValid() override;
    bool IsInputValid(std::string_view id) override;  // also not if there is no such field
    std::string GetErrorMessage() const override;
    Values GetValues() const override;  // as they stand there, hints included

    Event<> Selected;
    Event<const std::string&> InputChanged;  // all that was typed, also what the field cuts off
    Event<const std::string&> Submit;        // Return

private:
    void FieldSelected(UIInputField& field);
    void Take(const std::string& text);
    void Leave() const;

    std::vector<Ref<UIInputField>> fields_;
    Ref<KeyboardHandler> keyboardHandler_;
    Ref<UIInputField> currentSelected_;
    std::vector<Connection> heard_;
};
