/*
 * Keeps the variables of scenes as text and brings them to the screen. SetVariable stores a value
 * by its id and passes it to the components with that id; each raises ValueChanged, at which the
 * updaters refresh their text or image. A component that is created later gets the stored value
 * when it's initialized.
 */
#include "CutsceneVariables.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"

// ---------------------------------------------------------------- one component
void CutsceneVariable::Members(MemberList& m) {
    m("id", id_);
    m("value", value_);
}

// Stores first, since listeners read the value from the component. An unchanged value raises the
// event too.
void CutsceneVariable::SetRawValue(std::string value) {
    value_ = std::move(value);
    ValueChanged.Raise(*this);
}

// The text is the only stored form, so each call parses it again.
float CutsceneVariable::FloatValue() const { return ReadNumber<float>(value_).value_or(0); }
int CutsceneVariable::IntValue() const { return ReadNumber<int>(value_).value_or(0); }

Colour CutsceneVariable::ColorValue() const {
    Colour colour;
    return FromText(value_, colour) ? colour : Colour();
}

void CutsceneVariable::SetFloatValue(float value) { value_ = Format("{0}", value); }
void CutsceneVariable::SetIntValue(int value) { value_ = Format("{0}", value); }
void CutsceneVariable::SetColorValue(Colour value) { value_ = "#" + ToText(value); }

// ---------------------------------------------------------------- what is shown
void CutSceneVariableTextUpdater::Members(MemberList& m) {
    // Without this call, id and value would be missing from the list.
    CutsceneVariable::Members(m);
    m("textField", textField_);
}

// Shows the component's own value at once, and connects before the base class runs, so that a
// value set from then on also reaches the field.
void CutSceneVariableTextUpdater::OnCreated() {
    const auto show = [this] {
        if (textField_) textField_->Set(RawValue());
    };
    show();
    changed_ = ValueChanged.Connect([show](CutsceneVariable&) { show(); });
    CutsceneVariable::OnCreated();
}

void CutSceneVariableImageColorUpdater::Members(MemberList& m) {
    CutsceneVariable::Members(m);
    m("image", image_);
}

// Same order as in the text updater. An unreadable value gives the image the default colour.
void CutSceneVariableImageColorUpdater::OnCreated() {
    const auto show = [this] {
        if (image_) image_->colour = ColorValue();
    };
    show();
    changed_ = ValueChanged.Connect([show](CutsceneVariable&) { show(); });
    CutsceneVariable::OnCreated();
}

// ---------------------------------------------------------------- all components
const std::string* CutsceneVariableController::GetVariable(const std::string& id) const {
    const auto known = values_.find(id);
    return known == values_.end() ? nullptr : &known->second;
}

// Copies the list, because listeners may add or remove components.
void CutsceneVariableController::SetVariable(const std::string& id, const std::string& data) {
    // Stored before the components are told, so a listener that asks for the variable, or creates
    // a component, gets the new value.
    values_[id] = data;
    const auto components = componentHandles_[id];
    // An earlier listener may have destroyed a component that is still in the copy.
    for (const Ref<CutsceneVariable>& component : components)
        if (component) component->SetRawValue(data);
}

void CutsceneVariableController::InitializeComponent(CutsceneVariable& component) {
    // If the first component brings "0", "0" is stored. After a scene sets "5", a later component
    // that brings "0" is changed to "5".
    const auto [value, isNew] = values_.try_emplace(component.Id(), component.RawValue());
    if (!isNew) component.SetRawValue(value->second);
    componentHandles_[component.Id()].emplace_back(component);
}

// Compares addresses, which also works if the reference already counts as destroyed. The value
// stays in values_ for later components.
void CutsceneVariableController::TeardownComponent(CutsceneVariable& component) {
    std::erase_if(componentHandles_[component.Id()], [&](const Ref<CutsceneVariable>& one) {
        return one.GetEvenIfDestroyed() == &component;
    });
}

// ---------------------------------------------------------------- in scenes
void SetCutsceneVariableActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("variableId", VariableId);
    // Quotation marks within the text would be shown too, as nothing parses it.
    m("valueJson", Value, "Used exactly as written");
}
