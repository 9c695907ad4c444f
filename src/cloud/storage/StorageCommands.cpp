/*
 * Registers commands whose storage calls block, and therefore runs them on another thread. The
 * routine waits for the thread, then reads the shared outcome and reports the failure or prints
 * the text.
 */
#include "StorageCommands.h"

#include "ICloudStorage.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/thread_enumerator.h"

namespace {
// If both are empty, the work succeeded and there is nothing to print, as after an upload.
struct StorageOutcome {
    std::string text, failure;
};

// Runs the work on another thread, and prints its result. The work may refer to the storage, which
// lives as long as the program.
Routine RunOnOtherThread(Commands* commands, std::function<std::string()> work) {
    // Shared ownership keeps the outcome alive for the thread even if the routine is destroyed
    // first.
    const auto outcome = std::make_shared<StorageOutcome>();
    co_yield ThreadEnumerator().Run([outcome, work = std::move(work)] {
        try {
            outcome->text = work();
        } catch (const std::exception& error) {
            outcome->failure = error.what();
        }
    });
    if (!outcome->failure.empty()) co_return commands->Fail(outcome->failure);
    if (!outcome->text.empty()) PrintLine(outcome->text);
}
}  // namespace

StorageCommands::StorageCommands(Commands& commands, ICloudStorage& storage) {
    commands.Add("Storage.Put", "Stores this text as a file in the cloud", {{"name"}, {"text"}},
                 [&commands, &storage](std::string name, std::optional<RestOfLine> text) {
                     // Name and text are captured by value, since the handler returns before the
                     // work is done. A missing text becomes an empty one, which AmazonS3Storage
                     // refuses with an exception, so the command fails with that message.
                     return RunOnOtherThread(
                         &commands, [&storage, name, text = text.value_or(RestOfLine()).text] {
                             storage.Upload(name, text);
                             return std::string();
                         });
                 });
    commands.Add("Storage.Get", "Prints the text of a file in the cloud", {{"name"}},
                 [&commands, &storage](std::string name) {
                     return RunOnOtherThread(&commands,
                                             [&storage, name] { return storage.Download(name); });
                 });
}
