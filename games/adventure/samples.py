"""The adventure's pictures, sounds, pieces and layouts. README.md tells how to add to them."""
import importlib
import sys
from pathlib import Path

HERE = Path(__file__).parent
sys.path.append(str(HERE.parent))

from adventure.maker import grids, landscapes, owl  # noqa: E402, F401

for legend in sorted(HERE.glob("*/legend.py")):
    importlib.import_module(f"adventure.{legend.parent.name}.legend")
grids.MakeScenes(HERE / "layouts")
