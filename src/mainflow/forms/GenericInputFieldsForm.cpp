#include "GenericInputFieldsForm.h"

#include "InputChecks.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <algorithm>

template <class T> static std::vector<T*> FindSiblingComponents(const GenericInputField& field) {
    std::vector<T*> found;
    for (const auto& component : field.Owner().Components())
        if (T* const one = As<T>(*component)) found.push_back(one);
    return found;
}

static void Sanitize(const GenericInputField& field) {
    for (IGenericInputSanitizer* const one : FindSiblingComponents<IGenericInputSanitizer>(field))
        one->Sanitize();
}

static bool IsFieldValid(const GenericInputField& field) {
    return std::ranges::all_of(FindSiblingComponents<IInputValidator>(field),
                               &IInputValidator::IsValid);
}

void GenericInputFieldsForm::Members(MemberList& m) { m("fields", fields_); }

void GenericInputFieldsForm::OnFirstRun() {
    for (const auto& field : fields_)
        connections_.push_back(
            field->Selected.Connect([this](GenericInputField& one) { FieldSelected(one); }));
    const auto passOn = [this](Event<const std::string&>& from, Event<const std::string&>& to) {
        connections_.push_back(from.Connect([&to](const std::string& text) { to.Raise(text); }));
    };
    passOn(keyboardHandler_.Input, InputChanged);
    passOn(keyboardHandler_.Done, Submit);
    passOn(keyboardHandler_.Cancelled, Cancelled);
}

void GenericInputFieldsForm::FieldSelected(GenericInputField& field) {
    field.Select();
    keyboardHandler_.Show(field.GetInputField());
}

void GenericInputFieldsForm::SetFieldValues(const Values& fieldsAndValues) {
    for (const auto& field : fields_)
        if (const auto value = fieldsAndValues.find(field->Id()); value != fieldsAndValues.end())
            field->SetText(value->second);
}

bool GenericInputFieldsForm::IsInputValid() {
    for (const auto& field : fields_) Sanitize(*field);
    return std::ranges::all_of(fields_, [](const auto& field) { return IsFieldValid(*field); });
}

bool GenericInputFieldsForm::IsInputValid(std::string_view id) {
    const auto field = std::ranges::find(fields_, id, [](const auto& one) { return one->Id(); });
    if (field == fields_.end()) return false;
    Sanitize(**field);
    return IsFieldValid(**field);
}

std::string GenericInputFieldsForm::GetErrorMessage() const {
    std::string message;
    for (const auto& field : fields_)
        for (const IInputValidator* const one : FindSiblingComponents<IInputValidator>(*field))
            if (!one->IsValid()) message += one->GetErrorMessage() + "\n";
    return message;
}

GenericInputFieldsForm::Values GenericInputFieldsForm::GetValues() const {
    Values values;
    for (const auto& field : fields_) values[field->Id()] = field->Text();
    return values;
}
