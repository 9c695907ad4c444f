#include "ReflectionCommands.h"

#include "foundation/console/commands.h"
#include "foundation/log/log.h"
#include "foundation/random/random.h"
#include "ui/views/canvas/CameraFade.h"

#include <stdexcept>

static constexpr LogCategory reflection{"Reflection"};

ReflectionCommands::ReflectionCommands(Commands& commands, ICameraFade& cameraFade,
                                       IRandom& random) {
    const auto add = [this](const char* type, const char* method, auto call) {
        operations_.Add("", type, method, [call]() -> std::optional<std::string> {
            if constexpr (std::is_void_v<decltype(call())>)
                return call(), std::nullopt;
            else
                return Format("{0}", call());
        });
    };
    add("CameraFade", "FadeOut", [&cameraFade] { cameraFade.FadeOut(); });
    add("CameraFade", "FadeIn", [&cameraFade] { cameraFade.FadeIn(); });
    add("SeededRandom", "GetNextFloat", [&random] { return random.GetNextFloat(); });
    operations_.Add("", "SeededRandom", "Range", NamedOperations::Refusal::TakesParameters);

    commands.Add("Reflection.ExecuteMethod",
                 "Executes the specified method. Enter \"null\" for namespace if class has none",
                 {{"namespace"}, {"typeName"}, {"methodName"}},
                 [this, &commands](std::string nameSpace, std::string type, std::string method) {
                     try {
                         const auto result = operations_.ExecuteMethod(nameSpace, type, method);
                         if (!result) return Log::Info(reflection, "No result");
                         Log::Debug(reflection, "Result: {0}", *result);
                         PrintLine(*result);
                     } catch (const std::exception& refused) {
                         commands.Fail(refused.what());
                     }
                 });
}
