// The order in which episodes open. Developers can try another one, which isn't saved.
#pragma once
#include "EpisodeProgression.h"
#include "boot/configuration/IConfigGetter.h"

class EpisodeOrderConfigGetter final : public IConfigGetter<EpisodeOrderConfig> {
public:
    explicit EpisodeOrderConfigGetter(const IConfigGetter<EpisodeOrderConfig>& cloudConfigGetter)
        : cloudConfigGetter_(cloudConfigGetter) {}

    std::shared_ptr<const EpisodeOrderConfig> Get() const override {
        return testEnabled ? std::make_shared<EpisodeOrderConfig>(TestConfig())
                           : cloudConfigGetter_.Get();
    }
    // Begins as a copy of the real one.
    EpisodeOrderConfig& TestConfig() const {
        if (!testConfig_)
            testConfig_ = std::make_shared<EpisodeOrderConfig>(*cloudConfigGetter_.Get());
        return *testConfig_;
    }

    bool testEnabled = false;

private:
    const IConfigGetter<EpisodeOrderConfig>& cloudConfigGetter_;
    mutable std::shared_ptr<EpisodeOrderConfig> testConfig_;
};
