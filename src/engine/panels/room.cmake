game_module(LINKS engine/draw engine/files engine/input foundation/files foundation/time PACKAGES imgui epoxy)
