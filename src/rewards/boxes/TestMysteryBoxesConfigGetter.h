// A small set of boxes for tests, in place of those in the configuration.
#pragma once
#include "MysteryBoxesConfig.h"
#include "boot/configuration/IConfigGetter.h"

struct TestMysteryBoxesConfigGetter final : IConfigGetter<MysteryBoxesConfig> {
    std::shared_ptr<const MysteryBoxesConfig> Get() const override;
};
