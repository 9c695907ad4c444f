// Connects a RevealAttachment that was added by code to the cameras. Those in templates need no
// call.
#pragma once

class RevealAttachment;

struct IRevealAttachmentController {
    virtual ~IRevealAttachmentController() = default;
    virtual void InitializeRevealAttachment(RevealAttachment& attachment) = 0;
};
