// The fields of one view. What the player types stands in them at once; the view asks for it by
// their ids.
#pragma once
#include "GenericInputField.h"
#include "GenericKeyboardHandler.h"
#include "ui/toolkit/IInputFieldsForm.h"

#include <vector>

class GenericInputFieldsForm : public Component, public IInputFieldsForm {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

    void SetFieldValues(const Values& fieldsAndValues) override;
    bool IsInputValid() override;
    bool IsInputValid(std::string_view id) override;  // also not if there is no such field
    std::string GetErrorMessage() const override;
    Values GetValues() const override;  // as typed, blanks included

    Event<const std::string&> InputChanged;
    Event<const std::string&> Submit, Cancelled;  // typing has ended, see GenericKeyboardHandler

private:
    void FieldSelected(GenericInputField& field);

    std::vector<Ref<GenericInputField>> fields_;
    std::vector<Connection> heard_;
    GenericKeyboardHandler keyboardHandler_;
};
