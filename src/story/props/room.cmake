game_module(LINKS foundation/events foundation/fibers story/customization/core)
