game_module(LINKS engine/models engine/node foundation/fibers foundation/records foundation/values story/locations)
