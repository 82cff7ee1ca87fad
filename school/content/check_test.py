"""A school's own account may say what it likes. The samples' texts are checked, with their marks in any order."""
import tempfile
import unicodedata
from pathlib import Path

import check
import spelling

sample = (check.PROJECT / "school/accounts/MARYAM000001.json").read_text()
with tempfile.TemporaryDirectory() as folder:
    accounts = Path(folder) / "school/accounts"
    accounts.mkdir(parents=True)
    (accounts / "AHMAD0000001.json").write_text(check.Bare(sample))
    (accounts / "MARYAM000001.json").write_text(unicodedata.normalize("NFC", sample))
    check.PROJECT = Path(folder)
    texts = {where: text for where, text in check.Written().items() if "0000" in where}

assert len(texts) > 3 and not any("AHMAD" in where for where in texts), texts
assert not [mistake for text in texts.values() for mistake in spelling.Mistakes(text)]
