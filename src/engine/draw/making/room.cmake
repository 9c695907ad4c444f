# Meshes built by code, and textures loaded from files.
game_module(LINKS engine/draw engine/images foundation/files)
