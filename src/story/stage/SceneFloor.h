// Marks what people stand on, for those who build places.
#pragma once
#include "engine/node/component.h"

class SceneFloor final : public Component {};
