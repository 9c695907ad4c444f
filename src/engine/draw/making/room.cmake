# Meshes that code puts together, textures out of files.
game_module(LINKS engine/draw engine/images foundation/files)
