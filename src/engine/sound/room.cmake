game_module(LINKS engine/files foundation/files foundation/log foundation/time PACKAGES openal sdl2 vorbisfile)
