/*
 * Registers the toolkit's element and layout classes under the names that content uses for them,
 * as in "UIElement: { size: ... }". Changing a string here therefore breaks content that uses it.
 * UIProjectSettings is registered as data, under the path that it defines itself.
 */
#include "Layouts.h"
#include "UIInstantiator.h"
#include "UIProjectSettings.h"
#include "UISafeArea.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterToolkitElementClasses() {
    RegisterComponent<UIElement>("UIElement");
    RegisterComponent<UISafeAreaElement>("UISafeAreaElement");
    RegisterComponent<UIInstantiator>("UIInstantiator");
    RegisterComponent<UIAdvancedFlowLayout>("UIAdvancedFlowLayout");
    RegisterComponent<UIFlowLayout>("UIFlowLayout");
    RegisterComponent<UIGridLayout>("UIGridLayout");
    RegisterComponent<UIVerticalLayout>("UIVerticalLayout");
    RegisterComponent<UIBarLayout>("UIBarLayout");
    RegisterComponent<UIAspectLayout>("UIAspectLayout");
    RegisterData<UIProjectSettings>(UIProjectSettings::RESOURCE_PATH);
}
