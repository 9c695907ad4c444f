// Something that will follow reveal cameras from layer to layer. There are none yet.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"

class RevealAttachment : public ComponentLifecycleBroadcaster {};
