#include "GenericKeyboardHandler.h"

#include "engine/canvas/input_field.h"

void GenericKeyboardHandler::Show(InputField& field) {
    if (field_ != Ref<InputField>(field)) Hide();
    field_ = field;
    typed_ = field.Changed.Connect([this](const std::string& text) { Input.Raise(text); });
    closed_ = field.Closed.Connect([this, &field](TextEntry::State how, const std::string& text) {
        if (how == TextEntry::State::Cancelled)
            field.Set(text);  // keeps the typed text, which the field has just reset
        (how == TextEntry::State::Done ? Done : Cancelled).Raise(text);
    });
    field.Begin();
}

void GenericKeyboardHandler::Hide() {
    if (field_) field_->End();
}

std::string GenericKeyboardHandler::GetInput() const { return field_ ? field_->Get() : ""; }
