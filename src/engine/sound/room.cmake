game_module(LINKS engine/files foundation/files foundation/log foundation/time PACKAGES libpulse-simple openal vorbisfile)
