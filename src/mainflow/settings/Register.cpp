#include "ClientMusicController.h"
#include "boot/di/Container.h"

void RegisterSettings(Container& c) {
    c.AddClass<ClientMusicController, ISoundLevels>("ClientMusicController")
        .As<IMusicControlProvider>();
}
