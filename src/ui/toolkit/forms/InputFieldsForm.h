// The input fields of a view. Needs a KeyboardHandler on the same node. Fields show each letter as
// the player types it.
#pragma once
#include "KeyboardHandler.h"
#include "ui/toolkit/IInputFieldsForm.h"
#include "ui/toolkit/elements/FindOrAddComponent.h"

class UIInputField;

class InputFieldsForm : public Component, public IInputFieldsForm, public ICheckedContent {
public:
    void Members(MemberList& m) override;
    std::string FindError() const override { return MissingComponentError<KeyboardHandler>(*this); }
    void OnFirstRun() override;

    void SetFieldValues(const Values& fieldsAndValues) override;
    bool IsInputValid() override;
    bool IsInputValid(std::string_view id) override;  // false if there's no such field
    std::string GetErrorMessage() const override;
    Values GetValues() const override;  // as shown; an empty field returns its hint

    Event<> Selected;
    Event<const std::string&> InputChanged;  // the typed text, even beyond the field's limit
    Event<const std::string&> Submit;        // when the player presses Return

private:
    void FieldSelected(UIInputField& field);
    void ApplyTypedText(const std::string& text);
    void Leave() const;

    std::vector<Ref<UIInputField>> fields_;
    Ref<KeyboardHandler> keyboardHandler_;
    Ref<UIInputField> currentSelected_;
    std::vector<Connection> connections_;
};
