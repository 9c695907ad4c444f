/*
 * Turns the configuration into a track id; useMainTrack overrides useTrackId.
 */
#include "LevelTracks.h"

#include "boot/configuration/IConfigGetter.h"

std::string LevelTracks::GetActiveTrackId() const {
    const auto config = configGetter_.Get();
    return config->useMainTrack ? "" : config->useTrackId;
}
