#include "boot/di/AutomaticBootstrapper.h"

#include <gtest/gtest.h>

namespace {
struct IKettle {
    virtual ~IKettle() = default;
};
struct Copper : IKettle {};
struct Polished : Copper {};
struct Iron : IKettle {};
struct Cup {
    int number = 0;
};

struct KettleSystem {
    std::unique_ptr<IKettle> kettle = std::make_unique<Copper>();
};
struct KettleBuilder {
    static std::unique_ptr<KettleSystem> Build() { return std::make_unique<KettleSystem>(); }
};
struct TeaComposer {
    TeaComposer(IKettle& kettle, Cup& first, Cup& second)
        : isCopper(dynamic_cast<Copper*>(&kettle)), cups{first.number, second.number} {}
    bool isCopper;
    std::pair<int, int> cups;
    Cup cup{3};
};
struct GuestComposer {
    explicit GuestComposer(Cup&) {}
};
struct IronComposer {
    Iron iron;
};

std::string FailureOf(AutomaticBootstrapper& bootstrapper) {
    try {
        bootstrapper.Boot({});
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

struct Bootstrapping : testing::Test {
    Bootstrapping() {
        bootstrapper.Configuration().ForComposer<TeaComposer>().GivenType<Cup>().UseValue(one, two);
    }
    static ComposerEntry Tea() {
        return ComposerEntry::Of<TeaComposer, IKettle, Cup, Cup>(
            ComposerEntry::Provides(&TeaComposer::cup), ComposerEntry::Provides(&TeaComposer::cups),
            ComposerEntry::Provides(&TeaComposer::isCopper));
    }
    static ComposerEntry Kettle() {
        return ComposerEntry::OfBuilder<KettleBuilder>(
            ComposerEntry::Provides(&KettleSystem::kettle));
    }
    static ComposerEntry OfIron() {
        return ComposerEntry::Of<IronComposer>(
            ComposerEntry::Provides<IKettle>(&IronComposer::iron));
    }

    Cup one{1}, two{2};
    Polished copper;
    AutomaticBootstrapper bootstrapper;
};
}  // namespace

TEST_F(Bootstrapping, FindsTheOrder) {
    bootstrapper.AddComposer(ComposerEntry::Of<GuestComposer, Cup>());
    bootstrapper.AddComposer(Tea());
    bootstrapper.AddComposer(Kettle());
    std::vector<float> progress;
    const std::vector<BuildResult> results =
        bootstrapper.Boot([&progress](float value) { progress.push_back(value); });
    std::string order;
    for (const TypeId composer : bootstrapper.GetOrderAfterBuild())
        order += std::string(composer.Name()) + " ";
    EXPECT_EQ(order, "KettleBuilder TeaComposer GuestComposer ");
    EXPECT_EQ(progress.back(), 2 / 3.0f);
    ASSERT_EQ(results.size(), 4u);
    const auto& cups = *static_cast<std::pair<int, int>*>(results[2].views[0].object);
    EXPECT_EQ(cups, std::pair(1, 2)) << "each parameter gets a value of its own";
}

TEST_F(Bootstrapping, AmbiguousDependenciesMustBeConfigured) {
    bootstrapper.AddComposer(OfIron());
    bootstrapper.AddBuildResult(BuildResult::Of<Copper, IKettle>(copper));
    bootstrapper.AddComposer(Tea());
    EXPECT_NE(FailureOf(bootstrapper).find("Found more than one build result"), std::string::npos);
    AutomaticBootstrapper decided;
    decided.Configuration()
        .ForComposer<TeaComposer>()
        .GivenAbstraction<IKettle>()
        .UseImplementor<Copper>();
    decided.Configuration().ForComposer<TeaComposer>().GivenType<Cup>().UseValue(one, two);
    decided.AddComposer(OfIron());
    decided.AddComposer(Tea());
    decided.AddBuildResult(BuildResult::Of<Copper, IKettle>(copper));
    EXPECT_TRUE(*static_cast<bool*>(decided.Boot({}).back().views[0].object));
}

TEST_F(Bootstrapping, ErrorNamesOnlyTrulyMissingDependencies) {
    bootstrapper.AddComposer(ComposerEntry::Of<GuestComposer, Cup>());
    bootstrapper.AddComposer(Tea());
    const std::string failure = FailureOf(bootstrapper);
    EXPECT_NE(failure.find("IKettle\nThe following"), failure.npos) << failure;
    EXPECT_EQ(failure.find("GuestComposer"), failure.npos) << failure;
    bootstrapper.AddBuildResult(BuildResult::Of(one));
    EXPECT_THROW(bootstrapper.AddBuildResult(BuildResult::Of(two)), std::runtime_error);
}
