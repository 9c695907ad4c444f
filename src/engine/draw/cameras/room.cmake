# Cameras, and the nodes that they see.
game_module(LINKS engine/draw engine/node foundation/collections foundation/events foundation/records)
