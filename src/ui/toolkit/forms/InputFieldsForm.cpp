#include "InputFieldsForm.h"

#include "InputFieldAccessors.h"
#include "UIInputField.h"

#include <algorithm>

template <class T> static std::vector<T*> FindFieldSiblings(const UIInputField& field) {
    std::vector<T*> found;
    for (const auto& component : field.Owner().Components())
        if (T* const one = As<T>(*component)) found.push_back(one);
    return found;
}

static void SanitizeField(const UIInputField& field) {
    for (InputSanitizer* const one : FindFieldSiblings<InputSanitizer>(field)) one->Sanitize();
}

static bool IsWellFilled(const UIInputField& field) {
    return std::ranges::all_of(FindFieldSiblings<InputValidator>(field), &InputValidator::IsValid);
}

void InputFieldsForm::Members(MemberList& m) { m("fields", fields_); }

void InputFieldsForm::OnFirstRun() {
    for (const auto& field : fields_)
        connections_.push_back(
            field->Selected.Connect([this](UIInputField& one) { FieldSelected(one); }));
    keyboardHandler_ = FindOrAddComponent<KeyboardHandler>(*this);
    KeyboardHandler& keyboard = *keyboardHandler_;
    keyboard.Multiline = false;
    connections_.push_back(
        keyboard.Input.Connect([this](const std::string& text) { ApplyTypedText(text); }));
    connections_.push_back(keyboard.Cancelled.Connect([this](const std::string& text) {
        ApplyTypedText(text);
        Leave();
    }));
    connections_.push_back(keyboard.Done.Connect([this](const std::string& text) {
        ApplyTypedText(text);
        Submit.Raise(text);
        Leave();
    }));
}

// ---------------------------------------------------------------- typing
void InputFieldsForm::FieldSelected(UIInputField& field) {
    keyboardHandler_->Hide();
    Leave();  // in case the keyboard was closed without an event
    currentSelected_ = field;
    field.Select();
    const Node* const around = field.Owner().Parent();
    keyboardHandler_->Show(field.IsEmpty() ? "" : field.Text(),
                           around && around->Find<UIElement>() ? around : &field.Owner());
    Selected.Raise();
}

void InputFieldsForm::ApplyTypedText(const std::string& text) {
    if (!currentSelected_) return;
    const bool hasChanged = currentSelected_->Text() != text;
    currentSelected_->SetText(text);
    if (hasChanged) InputChanged.Raise(text);
}

void InputFieldsForm::Leave() const {
    if (currentSelected_) currentSelected_->Deselect();
}

// ---------------------------------------------------------------- values
void InputFieldsForm::SetFieldValues(const Values& fieldsAndValues) {
    for (const auto& field : fields_)
        if (const auto value = fieldsAndValues.find(field->Id()); value != fieldsAndValues.end())
            field->SetText(value->second);
}

bool InputFieldsForm::IsInputValid() {
    for (const auto& field : fields_) SanitizeField(*field);
    return std::ranges::all_of(fields_, [](const auto& field) { return IsWellFilled(*field); });
}

bool InputFieldsForm::IsInputValid(std::string_view id) {
    const auto field = std::ranges::find(fields_, id, [](const auto& one) { return one->Id(); });
    if (field == fields_.end()) return false;
    SanitizeField(**field);
    return IsWellFilled(**field);
}

std::string InputFieldsForm::GetErrorMessage() const {
    std::string message;
    for (const auto& field : fields_)
        for (const InputValidator* const one : FindFieldSiblings<InputValidator>(*field))
            if (!one->IsValid()) message += one->GetErrorMessage() + "\n";
    return message;
}

InputFieldsForm::Values InputFieldsForm::GetValues() const {
    Values values;
    for (const auto& field : fields_) values[field->Id()] = field->Text();
    return values;
}
