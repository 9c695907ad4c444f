#include "TextureWidgetController.h"

#include "ITextureLoader.h"
#include "engine/canvas/image.h"

void TextureWidgetController::InitializeComponent(TextureWidget& widget) {
    if (TextureImage* const image = widget.RawImage()) image->SetEnabled(image->texture != nullptr);
    loaders_[&widget];
    StartLoading(widget);
    loaders_[&widget].textureIdChanged =
        widget.TextureIdChanged.Connect([this](TextureWidget& changed) { StartLoading(changed); });
}

// Cancels a load that is still running, unless the new id is empty.
void TextureWidgetController::StartLoading(TextureWidget& widget) {
    const auto loader = loaders_.find(&widget);
    if (loader == loaders_.end() || widget.TextureId().empty()) return;
    loader->second.fiber.Start(Load(&textureLoader_, widget));
}

Routine TextureWidgetController::Load(ITextureLoader* textureLoader, Ref<TextureWidget> widget) {
    if (!widget->RawImage()) co_return;
    EnumeratorResult<SharedTexture> result;
    co_yield textureLoader->LoadTexture(widget->TextureId(), result);
    if (!widget) co_return;
    if (TextureImage* const image = widget->RawImage()) {
        if (result.value) image->texture = result.value;
        image->SetEnabled(result.value != nullptr);
    }
    widget->SetIsLoaded(result.value != nullptr);
}
