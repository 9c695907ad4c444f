#include "LocalizedText.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "ui/languages/L.h"

void LocalizedText::OnCreated() {
    if (!Enabled()) return;
    if (Text* const text = Owner().Find<Text>()) text->Set(L::Get(text->Get()));
}
