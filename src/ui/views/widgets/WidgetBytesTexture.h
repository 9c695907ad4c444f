// Shows an image file from content/, for pictures that are too large or too rarely used for the
// atlas. The file is loaded when this is switched on, and released when it's switched off.
#pragma once
#include "engine/node/component.h"

class WidgetBytesTexture : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string texture_;  // "Gallery/postcard.jpg"
};
