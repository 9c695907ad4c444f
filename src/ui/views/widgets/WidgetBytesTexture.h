// Shows the bytes of an image file among the content: pictures that are too large or too rare for
// the atlas. It is read when it is switched on and let go of afterwards.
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
