#include "LevelTracks.h"

#include "cloud/sync/IConfigGetter.h"

std::string LevelTracks::GetActiveTrackId() const {
    const auto config = configGetter_.Get();
    return config->useMainTrack ? "" : config->useTrackId;
}
