// The whole program: its modules, and the routine that leads from the first frame to the main
// screen.
#pragma once
#include "BootBase.h"
#include "Composition.h"
#include "LoadingBackground.h"
#include "ServiceClient.h"
#include "StoredState.h"
#include "boot/constants/IConstantsProvider.h"

#include <optional>

class CrashReporting;
class LogMemory;

class Game : public BootBaseBasic {
public:
    Game(Host& host, IConstantsProvider& constants);
    ~Game() override;

private:
    void InitializeCrashReporter() override;
    Routine Boot() override;
    void BootCompleted() override;

    std::string Constant(std::string_view name) const;
    void ConfigureDI(DIConfiguration& di);
    void AddCommands();
    void AddPanels();

    IConstantsProvider& constants_;
    ServiceClient serviceClient_;
    std::shared_ptr<LogMemory> logMemory_;
    std::shared_ptr<void> logPanel_;
    StoredState storedState_;
    std::unique_ptr<CrashReporting> crashReporting_;
    DIContainer container_;
    double secondsToResolve_ = 0;  // to build all modules
    std::optional<LoadingBackground> loadingBackground_;
};
