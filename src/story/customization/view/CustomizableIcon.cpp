/*
 * Loads the texture of each icon widget and shows a task's picture while that texture isn't there.
 * Setting an ID on the icon raises an event, upon which the controller turns the ID into a texture
 * ID and gives it to all widgets. When a widget reports that it has loaded or unloaded, the
 * controller hides or looks up the task's picture. The connections for an icon are kept under its
 * address until its teardown.
 */
#include "CustomizableIcon.h"

#include "engine/canvas/image.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/episodes/model/TaskTreeData.h"
#include "story/rendering/textures/TextureWidget.h"
#include "story/tasks/model/IActiveTaskCollection.h"
#include "story/tasks/view/TaskIconDatabase.h"

void CustomizableIcon::Members(MemberList& m) {
    m("icons", icons_);
    m("taskIcon", taskIcon_);
    m("customizableId", customizableId_);
}

void CustomizableIcon::SetCustomizableId(std::string id) {
    customizableId_ = std::move(id);
    CustomizableIdChanged.Raise(*this);
}

void CustomizableIconController::InitializeComponent(CustomizableIcon& icon) {
    std::vector<Connection>& listening = connections_[&icon];
    listening.push_back(icon.CustomizableIdChanged.Connect(
        [this](const CustomizableIcon& changed) { Load(changed); }));
    // Connected before the first Load below, so that no change it causes is missed.
    for (const Ref<TextureWidget>& widget : icon.Icons())
        listening.push_back(
            widget->IsLoadedChanged.Connect([this, &icon](const TextureWidget& changed) {
                Image* const ofTask = icon.TaskIcon();
                if (!ofTask) return;
                // A loaded texture removes the picture. Otherwise the lookup may also give null,
                // and the next line then switches the image off.
                ofTask->picture = changed.IsLoaded() ? nullptr : PictureOfTask(icon);
                ofTask->SetEnabled(ofTask->picture);
            }));
    // An icon whose template already has an ID raises no event for it, so it's loaded here. One
    // without waits for SetCustomizableId.
    if (!icon.CustomizableId().empty()) Load(icon);
}

// People share icons: "HobbeScarf" has the one of all scarves.
std::string CustomizableIconController::TextureIdOf(const std::string& customizableId) const {
    const SharedCustomizable customizable =
        customizablesRegistry_.TryGetCustomizableFromId(customizableId);
    // The cast also gives null for a null pointer, so it needs no check of its own if the registry
    // finds nothing.
    const auto* const ofPerson = dynamic_cast<const ICustomizableWithCategory*>(customizable.get());
    const std::string category = ofPerson ? ofPerson->Category() : "";
    // With the category "Scarf", "HobbeScarf" becomes "Scarf". With the category "Hat" the ending
    // doesn't match, and the full ID is used.
    return !category.empty() && customizableId.ends_with(category) ? category : customizableId;
}

void CustomizableIconController::Load(const CustomizableIcon& icon) const {
    for (const Ref<TextureWidget>& widget : icon.Icons())
        widget->SetTextureId(TextureIdOf(icon.CustomizableId()));
}

// The completed task, otherwise the open one, because a task isn't completed during its scene.
std::optional<ActiveTask> CustomizableIconController::FindTask(const std::string& id) const {
    if (auto completed = taskCollection_.TryFindCompletedTaskFromCustomizableId(id))
        return completed;
    // Takes the first open task whose main customizable has this ID.
    for (const ActiveTask& open : taskCollection_.IterateActiveTasks())
        if (open.data->mainCustomizableId == id) return open;
    return std::nullopt;
}

const Picture* CustomizableIconController::PictureOfTask(const CustomizableIcon& icon) const {
    // Every step can fail: without a visualizer no task is searched, and without a task there is
    // no picture. Both cases end in null.
    const auto* const visualizer = visualizerRegistry_.TryGetVisualizer(icon.CustomizableId());
    const auto task = visualizer ? FindTask(visualizer->CustomizableId()) : std::nullopt;
    return task ? iconDatabase_.TryGetIcon(task->data->iconId) : nullptr;
}
