#include "GenericInputField.h"

#include "engine/canvas/input_field.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/text/utf8.h"

void GenericInputField::Members(MemberList& m) { m("id", id_, "The key of the field's value"); }

InputField& GenericInputField::GetInputField() const { return *Owner().Find<InputField>(); }

const std::string& GenericInputField::Text() const { return GetInputField().Get(); }

static std::string TruncateToLimit(std::string_view text, const InputField& field) {
    return std::string(field.Limit() > 0 ? FirstLetters(text, field.Limit()) : text);
}

void GenericInputField::SetText(std::string_view text) const {
    GetInputField().Set(TruncateToLimit(text, GetInputField()));
}

void GenericInputField::Propose(std::string_view text) const {
    GetInputField().SetSuggestion(TruncateToLimit(text, GetInputField()));
}

std::string GenericInputField::DefaultValue() const { return GetInputField().Hint(); }

void GenericInputField::Select() const {
    if (!Text().empty() && Text() == DefaultValue()) SetText("");
}
