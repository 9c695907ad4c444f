game_module(LINKS engine/images engine/text foundation/time PACKAGES epoxy)
