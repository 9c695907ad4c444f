#include "PropVisualizer.h"

#include "story/customization/core/ICustomizablesRegistry.h"

void PropVisualizer::Members(MemberList& m) {
    m("prop", *prop_);
    m("customizableType", customizableType_);
}

void PropVisualizer::RegisterCustomizables(ICustomizablesRegistry& registry) {
    registry.RegisterCustomizable(prop_);
}

void StaticPropVisualizer::Members(MemberList& m) {
    m("staticMeshObject", staticMeshObject_);
    m("id", id_);
    m("customizableType", customizableType_);
}

// Creates a new one if the id or the name has changed, because other code may still use the old
// one.
const std::shared_ptr<class StaticProp>& StaticPropVisualizer::StaticProp() {
    if (!staticProp_ || staticProp_->Id() != id_ || staticProp_->Name() != Owner().name)
        staticProp_ = std::make_shared<class StaticProp>(id_, Owner().name);
    return staticProp_;
}

void StaticPropVisualizer::RegisterCustomizables(ICustomizablesRegistry& registry) {
    registry.RegisterCustomizable(StaticProp());
}
