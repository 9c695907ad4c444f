#include "UIInstantiator.h"

#include <stdexcept>

UIElement& UIInstantiator::Element() const {
    if (UIElement* const element = UIElementExtensions::GetElement(*this)) return *element;
    throw std::logic_error(Owner().Path() +
                           ": a UIInstantiator needs a UIElement on the same node");
}

void UIInstantiator::CreateInstance() {
    Instantiator::CreateInstance();
    UIElement* const instance = GetInstance<UIElement>();
    if (!instance) return;
    instance->SetSizeFlags(UIAutoSizing::AllCorners);
    if (Element().SizeIsValid())
        instance->SetSizeAndDoLayout(Size());
    else
        SetSize(instance->Size());
}
