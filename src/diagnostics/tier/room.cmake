game_module(LINKS cloud/content cloud/sync engine/draw foundation/fibers)
