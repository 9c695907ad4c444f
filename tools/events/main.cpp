// Writes the definitions of all analytics events: events OUT.json
#include "analytics/pipeline/EventDefinitions.h"
#include "boot/di/DIContainer.h"
#include "boot/start/Modules.h"

#include <cstdio>
#include <exception>

int main(int count, char** words) {
    if (count != 2) return std::fprintf(stderr, "Usage: events OUT.json\n"), 1;
    try {
        DIContainer container;
        RegisterRooms(container);
        const auto written = EventDefinitionRepository(EventClasses::All()).WriteToDisk(words[1]);
        if (!written) return std::fprintf(stderr, "%s\n", written.error().c_str()), 1;
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
