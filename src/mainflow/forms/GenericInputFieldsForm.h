// The input fields of one view. The view gets their texts by id, even while the player is typing.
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
    bool IsInputValid(std::string_view id) override;  // false if there is no such field
    std::string GetErrorMessage() const override;
    Values GetValues() const override;  // spaces around the texts are kept

    Event<const std::string&> InputChanged;
    Event<const std::string&> Submit, Cancelled;  // typing has ended, see GenericKeyboardHandler

private:
    void FieldSelected(GenericInputField& field);

    std::vector<Ref<GenericInputField>> fields_;
    std::vector<Connection> connections_;
    GenericKeyboardHandler keyboardHandler_;
};
