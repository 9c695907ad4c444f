game_module(LINKS foundation/time PACKAGES libcrypto zlib)
