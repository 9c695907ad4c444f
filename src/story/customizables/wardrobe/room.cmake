game_module(LINKS boot/di boot/lifecycle engine/node foundation/fibers story/characters/loading story/customization/core)
