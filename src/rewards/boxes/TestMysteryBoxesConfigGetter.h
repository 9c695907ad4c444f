// A small set of boxes for whoever develops with them, in place of the configuration's.
#pragma once
#include "MysteryBoxesConfig.h"
#include "boot/configuration/IConfigGetter.h"

struct TestMysteryBoxesConfigGetter final : IConfigGetter<MysteryBoxesConfig> {
    std::shared_ptr<const MysteryBoxesConfig> Get() const override;
};
