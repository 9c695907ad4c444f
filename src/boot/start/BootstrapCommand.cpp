#include "BootstrapCommand.h"

#include "boot/di/AutomaticBootstrapper.h"
#include "foundation/console/commands.h"

// Three composers, each of which needs those above it.
namespace SampleModules {
struct IThread {
    virtual ~IThread() = default;
};
struct Thread : IThread {};
struct Seam {};

struct SpoolSystem {
    Thread thread;
};
struct SpoolBuilder {
    static std::unique_ptr<SpoolSystem> Build() { return std::make_unique<SpoolSystem>(); }
};
struct SeamComposer {
    explicit SeamComposer(IThread&) {}
    Seam seam;
};
struct CoatComposer {
    CoatComposer(Seam&, IThread&) {}
};
}  // namespace SampleModules

namespace {
NAMED_ENUM(BootstrapSample, missing)

void BootSample(Commands& commands, std::optional<BootstrapSample> without) {
    using namespace SampleModules;
    AutomaticBootstrapper bootstrapper;
    bootstrapper.AddComposer(ComposerEntry::Of<CoatComposer, Seam, IThread>());
    bootstrapper.AddComposer(
        ComposerEntry::Of<SeamComposer, IThread>(ComposerEntry::Provides(&SeamComposer::seam)));
    if (!without)
        bootstrapper.AddComposer(ComposerEntry::OfBuilder<SpoolBuilder>(
            ComposerEntry::Provides<IThread>(&SpoolSystem::thread)));
    try {
        bootstrapper.Boot({});
    } catch (const BootstrapException& failure) {
        return commands.Fail(failure.what());
    }
    for (const TypeId composer : bootstrapper.GetOrderAfterBuild()) PrintLine(composer.Name());
}
}  // namespace

void AddBootstrapCommand(Commands& commands) {
    commands.Add(
        "Composition.Bootstrap",
        "Prints the order in which three sample modules can be built, or what they are missing",
        {{"without"}},
        [&commands](std::optional<BootstrapSample> without) { BootSample(commands, without); });
}
