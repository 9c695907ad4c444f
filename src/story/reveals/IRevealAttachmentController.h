// Leads what is added while the game runs from camera to camera. What comes with a template is led
// by itself.
#pragma once

class RevealAttachment;

struct IRevealAttachmentController {
    virtual ~IRevealAttachmentController() = default;
    virtual void InitializeRevealAttachment(RevealAttachment& attachment) = 0;
};
